using Velmora.Data;

namespace Velmora;

/// <summary>Page on which the player awakens a star for gold and stones.</summary>
public sealed partial class StarRoomSceneStarAwakenPage : StarRoomScenePageBase
{
    /// <summary>The stones that the awakening costs.</summary>
    List<(int ItemId, int Count)> materials = [];

    CharacterData Star => Param.SelectedCharacterData!;
    int Price => Data.Tables.CharacterManager.GetAwakeningCost(Star.CharacterBase!.DefaultGrade);

    /// <summary>Handles the back key. While the animation is playing, the key only skips it.</summary>
    public override bool OnBack()
    {
        if (!animation.Object.Active)
            return base.OnBack();
        animation.Skip();
        return true;
    }

    protected override void OnOpen()
    {
        materials =
        [
            .. Data
                .Tables.CharacterManager.GetAwakeningMaterialList(Star.CharacterBase!)
                .Where(IsStone)
                .Select(static cost => (cost.CostId, cost.CostValue)),
        ];
        Show(Star, Data.UserCharacterMapper.GetDummyAwakenCharacterData(Star));
        UpdateButton();
    }

    protected override void OnClose() { }

    bool IsStone(Cost cost) =>
        cost.CostType == RewardType.RT_ITEM
        && Data.Tables.ItemManager.GetItem(cost.CostId)?.SubType
            is ItemSubType.IST_VOCAL
                or ItemSubType.IST_DANCE
                or ItemSubType.IST_SESSION;

    bool CanAfford =>
        Data.UserStatusMapper.Asset.Gold >= Price
        && materials.TrueForAll(stone => Data.UserItemMapper.GetItem(stone.ItemId).Count >= stone.Count);

    void UpdateButton()
    {
        if (IsAlive)
            awakeButton.SetEnabled(CanAfford);
    }

    void OnClickAwake()
    {
        awakeButton.SetEnabled(false);
        GrowthChecks.CheckGold(Data.UserStatusMapper, Price, SendRequest, UpdateButton);
    }

    void SendRequest() =>
        Data.UserAwakeningMapper.AwakeUpCharacter(
            Star.UserCharacter.CharacterInvenId,
            Price,
            materials,
            _ => OnReply(),
            UpdateButton
        );

    void OnReply()
    {
        if (!IsAlive)
            return;
        if (Star.UserCharacter.IsAwaken)
            Celebrate();
        else
            UpdateButton();
    }

    /// <summary>
    /// Plays the animation and then opens the details of the star. When the player closes them, this page closes as
    /// well.
    /// </summary>
    void Celebrate()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Star_Awake);
        var currentStar = Data.UserCharacterMapper.GetCharacterDataByInvenId(Star.UserCharacter.CharacterInvenId);
        var details = MakeStarDetailInfoPopup(currentStar ?? Star);
        details.AfterClosed = (_, _) => Close();
        NestedTrack.Add(details);
        animation.Play(
            Star,
            () =>
            {
                VL2AudioPlayer.Stop(eSoundList.SFX_Star_Awake);
                NestedTrack.StartTrack();
            }
        );
        Param.ListPage?.RefreshList();
    }
}
