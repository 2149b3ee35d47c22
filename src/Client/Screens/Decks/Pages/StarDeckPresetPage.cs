using Velmora.Data;

namespace Velmora;

/// <summary>Decks that the player has put aside, with the current one above them.</summary>
public sealed partial class StarDeckPresetPage : SceneVL2Page
{
    readonly SceneHostDynamicSlot<StarDeckPresetData, StarDeckPresetSlot>.Grid grid;
    StarDeckSettingSceneInitData initData = null!;
    Action? presetUseAction;

    VLUDeckManager Decks => initData.Player.DeckManager;

    /// <param name="presetUseAction">Runs when a preset has become the current deck.</param>
    public void Init(StarDeckSettingSceneInitData initData, Action? presetUseAction)
    {
        (this.initData, this.presetUseAction) = (initData, presetUseAction);
        strip.Show(initData.SelectedStageData.StageBase);
        foreach (var slot in starDeckEditSlotList)
        {
            slot.SetData(Decks.GetDeckCharacter(slot.GetStatType()), longPressAction: OnLongPressSlot);
            slot.LeaderType = Decks.GetLeaderType();
        }
        grid.ApplyList(Presets());
        grid.ForEach(static slot => slot.InvalidateData());
    }

    public override void Show()
    {
        base.Show();
        scrollView.ResetPosition();
        SlideIn();
    }

    IEnumerable<StarDeckPresetData> Presets()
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

    /// <summary>The row changes at once; if the server refuses, it changes back.</summary>
    void Save(StarDeckPresetSlot slot)
    {
        var preset = slot.GetData();
        var before = (preset.PresetName, preset.Deck, preset.LeaderType);
        var deck = Decks.GetDeck();
        if (slot.TypedName.Trim() is { Length: > 0 } name)
            preset.PresetName = name;
        (preset.Deck, preset.LeaderType) = ([.. deck], deck.LeaderType);
        int[] stars = [.. deck.Select(static item => item?.InvenId ?? 0)];
        new WebRequest2()
            .setPreset(preset.PresetId, preset.PresetName, stars, (int)deck.LeaderType)
            .LoadingRequest(failed: () =>
            {
                (preset.PresetName, preset.Deck, preset.LeaderType) = before;
                if (slot.Alive)
                    slot.InvalidateData();
            });
        slot.PlayAnimation(slot.InvalidateData);
    }

    /// <summary>The server hears of it when the play starts.</summary>
    void Use(StarDeckPresetSlot slot)
    {
        var preset = slot.GetData();
        for (var place = StatType.TapNote; place < StatType.MaxStatType; place++)
            Decks.SetDeckCharacter(place, Decks.GetDeckCharacter(preset, place));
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
