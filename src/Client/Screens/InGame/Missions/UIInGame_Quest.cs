using Orrik.Host;

namespace Velmora;

/// <summary>The goal that the player follows in this play.</summary>
public sealed partial class UIInGame_Quest : Component, IQuestUI
{
    public void Initialize(bool visible) { }
    public void SetQuestName(string name) { }
    public void SetCurrentCombo(uint combo) { }
    public void PlayQuestCompleteAnimation() { }
    public void PlayQuestFailAnimation() { }
    public void PlayIntroAnimation() { }
    public void PlayOutroAnimation() { }
    public void OnReset() { }
}
