using Velmora.Data;

namespace Velmora;

public sealed class StarDeckSetLeaderPageInitData : SceneVL2Page.InitDataBase
{
    public required IDeckMapper DeckMapper { get; init; }
    public required StageKey StageKey { get; init; }

    /// <summary>Called after the page has been initialized.</summary>
    public Action? ShowAction { get; init; }
}

/// <summary>
/// Page on which the player selects the leader of the deck. The selection is applied when the page closes, no matter
/// how.
/// </summary>
public sealed partial class StarDeckSetLeaderPage : SceneVL2Page
{
    IDeckMapper? deckMapper; // Null once the selection has been applied.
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

    /// <summary>Selects a star, or confirms the selection if she is already selected.</summary>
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

    /// <summary>Highlights the leader and draws her in front of the others.</summary>
    void Select(StatType leader)
    {
        selectedLeaderType = leader;
        foreach (var slot in setLeaderSlot.OrderBy(slot => slot.GetStatType() == leader))
        {
            slot.ApplyLeaderType(leader);
            slot.Object.Index = setLeaderSlot.Length; // Moves the slot to the end, so that it is drawn last.
        }
    }
}
