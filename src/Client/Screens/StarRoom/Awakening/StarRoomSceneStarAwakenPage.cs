using Velmora.Data;

namespace Velmora;

/// <summary>Wakes the other side of a star, for gold and stones.</summary>
public sealed partial class StarRoomSceneStarAwakenPage : StarRoomScenePageBase
{
    /// <summary>The stones that it takes.</summary>
    List<(int Item, int Count)> materials = [];

    CharacterData Star => Param.SelectedCharacterData!;
    int Price => Data.Tables.CharacterManager.GetAwakeningCost(Star.CharacterBase!.DefaultGrade);

    /// <summary>During the show the back key skips it.</summary>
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
        && materials.TrueForAll(stone => Data.UserItemMapper.GetItem(stone.Item).Count >= stone.Count);

    void UpdateButton()
    {
        if (IsAlive)
            awakeButton.SetEnabled(CanAfford);
    }

    void OnClickAwake()
    {
        awakeButton.SetEnabled(false);
        GrowthChecks.CheckGold(
            Data.UserStatusMapper,
            Price,
            () =>
                Data.UserAwakeningMapper.AwakeUpCharacter(
                    Star.UserCharacter.CharacterInvenId,
                    Price,
                    materials,
                    _ =>
                    {
                        if (!IsAlive)
                            return;
                        if (Star.UserCharacter.IsAwaken)
                            Celebrate();
                        else
                            UpdateButton();
                    },
                    UpdateButton
                ),
            UpdateButton
        );
    }

    /// <summary>Her own page waits behind the show, and leads back to the list.</summary>
    void Celebrate()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Star_Awake);
        var currentStar = MakeStarDetailInfoPopup(
            Data.UserCharacterMapper.GetCharacterDataByInvenId(Star.UserCharacter.CharacterInvenId) ?? Star
        );
        currentStar.AfterClosed = (_, _) => Close();
        NestedTrack.Add(currentStar);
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
