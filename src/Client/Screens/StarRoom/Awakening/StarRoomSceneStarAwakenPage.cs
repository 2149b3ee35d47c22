using Velmora.Data;

namespace Velmora;

/// <summary>Wakes the other side of a star, for gold and stones.</summary>
public sealed partial class StarRoomSceneStarAwakenPage : StarRoomScenePageBase
{
    /// <summary>The stones that it takes.</summary>
    List<(int Item, int Count)> recipe = [];

    CharacterData Star => Param.SelectedCharacterData!;
    int Price => Data.Tables.CharacterManager.GetAwakeningCost(Star.CharacterBase!.DefaultGrade);

    /// <summary>During the show the back key skips it.</summary>
    public override bool OnBack()
    {
        if (!show.Object.Active)
            return base.OnBack();
        show.Skip();
        return true;
    }

    protected override void OnOpen()
    {
        recipe =
        [
            .. Data
                .Tables.CharacterManager.GetAwakeningMaterialList(Star.CharacterBase!)
                .Where(IsStone)
                .Select(static cost => (cost.CostId, cost.CostValue)),
        ];
        Show(Star, Data.UserCharacterMapper.GetDummyAwakenCharacterData(Star));
        Free();
    }

    protected override void OnClose() { }

    bool IsStone(Cost cost) =>
        cost.CostType == RewardType.RT_ITEM
        && Data.Tables.ItemManager.GetItem(cost.CostId)?.SubType
            is ItemSubType.IST_VOCAL
                or ItemSubType.IST_DANCE
                or ItemSubType.IST_SESSION;

    bool HasAll =>
        Data.UserStatusMapper.Asset.Gold >= Price
        && recipe.TrueForAll(stone => Data.UserItemMapper.GetItem(stone.Item).Count >= stone.Count);

    void Free()
    {
        if (Alive)
            awakeButton.SetEnabled(HasAll);
    }

    void OnClickAwake()
    {
        awakeButton.SetEnabled(false);
        GrowthSteps.Afford(
            Data.UserStatusMapper,
            Price,
            () =>
                Data.UserAwakeningMapper.AwakeUpCharacter(
                    Star.UserCharacter.CharacterInvenId,
                    Price,
                    recipe,
                    _ =>
                    {
                        if (!Alive)
                            return;
                        if (Star.UserCharacter.IsAwaken)
                            Celebrate();
                        else
                            Free();
                    },
                    Free
                ),
            Free
        );
    }

    /// <summary>Her own page waits behind the show, and leads back to the list.</summary>
    void Celebrate()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Star_Awake);
        var detail = MakeStarDetailInfoPopup(
            Data.UserCharacterMapper.GetCharacterDataByInvenId(Star.UserCharacter.CharacterInvenId) ?? Star
        );
        detail.AfterClosed = (_, _) => Close();
        NestedTrack.Add(detail);
        show.Play(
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
