using Velmora.Data;

namespace Velmora;

public sealed class StarDeckSetLeaderPageInitData : SceneVL2Page.InitDataBase
{
    public required IDeckMapper DeckMapper { get; init; }
    public required StageKey StageKey { get; init; }

    /// <summary>Runs when the page has its stars.</summary>
    public Action? ShowAction { get; init; }
}

/// <summary>
/// Lets the player choose who leads the deck. The choice is taken over when the page closes, whatever closes it.
/// </summary>
public sealed partial class StarDeckSetLeaderPage : SceneVL2Page
{
    IDeckMapper? deckMapper; // until the choice is taken over
    StatType selectedLeaderType;

    public override void Initialize(InitDataBase initData)
    {
        var data = (StarDeckSetLeaderPageInitData)initData;
        deckMapper = data.DeckMapper;
        foreach (var slot in setLeaderSlot)
        {
            slot.StageMode = data.StageKey.StageMode;
            slot.SetData(deckMapper.GetDeckCharacter(slot.GetStatType()), OnClickStarDeckSetLeaderSlot);
        }
        Select(deckMapper.GetLeaderType());
        data.ShowAction?.Invoke();
    }

    public override void Hide()
    {
        base.Hide();
        if (deckMapper == null)
            return;
        deckMapper.SetLeader(selectedLeaderType);
        deckMapper = null;
        (sceneConfig as StarDeckSettingSceneConfig)?.OnSetLeader();
    }

    /// <summary>A second click confirms.</summary>
    void OnClickStarDeckSetLeaderSlot(StarDeckSetLeaderSlot slot, DeckListItem? item)
    {
        if (item?.CharacterData == null)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        if (selectedLeaderType == slot.GetStatType())
            Hide();
        else
            Select(slot.GetStatType());
    }

    /// <summary>The leader stands before the others, who stand from left to right.</summary>
    void Select(StatType leader)
    {
        selectedLeaderType = leader;
        foreach (var slot in setLeaderSlot.OrderBy(slot => slot.GetStatType() == leader))
        {
            slot.ApplyLeaderType(leader);
            slot.Object.Index = setLeaderSlot.Length; // the last one is drawn last
        }
    }
}
