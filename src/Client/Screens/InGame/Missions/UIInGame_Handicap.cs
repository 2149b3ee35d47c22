using Orrik.Host;

namespace Velmora;

/// <summary>Names what makes the stage harder.</summary>
public sealed partial class UIInGame_Handicap : Component, IHandicapUI
{
    public void Initialize(bool visible) { }
    public void SetHandicapName(string name) { }
    public void PlayIntroAnimation() { }
    public void PlayOutroAnimation() { }
}
