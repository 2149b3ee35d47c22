using Velmora.Data;

namespace Velmora;

/// <summary>Lists the decks that the player has saved, below the current deck.</summary>
public sealed partial class StarDeckPresetPage : SceneVL2Page
{
    readonly SceneHostDynamicSlot<StarDeckPresetData, StarDeckPresetSlot>.Grid grid;
    StarDeckSettingSceneInitData initData = null!;
    Action? presetUseAction;

    VLUDeckManager Decks => initData.Player.DeckManager;

    /// <param name="presetUseAction">Called after a saved deck has become the current one.</param>
    public void Init(StarDeckSettingSceneInitData initData, Action? presetUseAction)
    {
        this.initData = initData;
        this.presetUseAction = presetUseAction;
        stageStrip.Show(initData.SelectedStageData.StageBase);
        foreach (var slot in starDeckEditSlotList)
        {
            slot.SetData(Decks.GetDeckCharacter(slot.GetStatType()), longPressAction: OnLongPressSlot);
            slot.LeaderType = Decks.GetLeaderType();
        }
        grid.ApplyList(GetPresets());
        grid.ForEach(static slot => slot.InvalidateData());
    }

    public override void Show()
    {
        base.Show();
        scrollView.ResetPosition();
        SlideIn();
    }

    IEnumerable<StarDeckPresetData> GetPresets()
    {
        bool canSave = !Decks.GetDeck().IsEmpty;
        for (int id = 1; id <= Decks.GetPresetTotalCapacity(); id++)
        {
            if (Decks.GetPresetData(id) is not { } preset)
                continue;
            preset.saveButtonEnable = canSave;
            yield return preset;
        }
    }

    /// <summary>
    /// Saves the current deck in a row of the list. The row changes immediately, and changes back if the server rejects
    /// the request.
    /// </summary>
    void Save(StarDeckPresetSlot slot)
    {
        var preset = slot.GetData();
        var previous = (preset.PresetName, preset.Deck, preset.LeaderType);
        var deck = Decks.GetDeck();
        if (slot.TypedName.Trim() is { Length: > 0 } name)
            preset.PresetName = name;
        preset.Deck = [.. deck];
        preset.LeaderType = deck.LeaderType;
        int[] invenIds = [.. deck.Select(static item => item?.InvenId ?? 0)];
        new WebRequest2()
            .setPreset(preset.PresetId, preset.PresetName, invenIds, (int)deck.LeaderType)
            .LoadingRequest(failed: () =>
            {
                preset.PresetName = previous.PresetName;
                preset.Deck = previous.Deck;
                preset.LeaderType = previous.LeaderType;
                if (slot.IsAlive)
                    slot.InvalidateData();
            });
        slot.PlayAnimation(slot.InvalidateData);
    }

    /// <summary>Makes a saved deck the current one. The server only receives it when the play starts.</summary>
    void Load(StarDeckPresetSlot slot)
    {
        var preset = slot.GetData();
        for (var statType = StatType.TapNote; statType < StatType.MaxStatType; statType++)
            Decks.SetDeckCharacter(statType, Decks.GetDeckCharacter(preset, statType));
        Decks.SetLeader(preset.LeaderType);
        presetUseAction?.Invoke();
        Hide();
    }

    void OnLongPressSlot(StarDeckEditSlot slot, DeckListItem? item)
    {
        if (item?.CharacterData is not { } star)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        sceneConfig?.ScenePopupTrack.Show(StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.Normal));
    }
}
