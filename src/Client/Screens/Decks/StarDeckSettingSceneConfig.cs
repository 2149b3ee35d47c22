using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The deck before a play: its four places, what it promises, and the way on.</summary>
public sealed partial class StarDeckSettingSceneConfig : SceneVL2BindConfig
{
    /// <summary>A scene that is opened again from the history brings its old data.</summary>
    public StarDeckSettingSceneInitData InitData => (StarDeckSettingSceneInitData)SceneVL2!.InitData!;

    /// <summary>Puts a star into a place of the deck; null empties it.</summary>
    public void SetDeckEditSlot(StatType statType, DeckListItem? item) { }

    /// <summary>The stars to choose from, in a list of the caller's own.</summary>
    public DeckListItem[] GetCharacterList() => [.. InitData.CharacterList];

    /// <summary>Shows who leads, after that has changed.</summary>
    public void OnSetLeader() { }

    protected override void Created()
    {
        base.Created();
        backButton.Clicked.Add(() => m_Scene!.OnEvent(Scene.EVENT_BACK));
    }
}
