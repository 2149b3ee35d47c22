using Orrik.Host;

namespace Velmora;

/// <summary>Shows the current effect of a star's skill and, in a list below, its effect at each level.</summary>
[LoadingBlockDefinition(typeof(SkillDetailInfoPopupLoadingBlock))]
public sealed partial class SkillDetailInfoPopup : DataPopup
{
    SceneHostDynamicSlot<SkillDetailInfoItemData, SkillDetailInfoItem>.Grid grid = null!;

    protected override void Created()
    {
        base.Created();
        grid = new(
            item =>
            {
                var slot = SkillDetailInfoItem.CreateInstance();
                slot.SetData(item);
                levels.With(slot);
                return slot;
            },
            destroySlot: static _ => { }
        );
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        var star = ((SkillDetailInfoPopupInitData)InitData!).Param.CharacterData;
        currentSkill.UpdateUI(star);
        currentLeaderSkill.UpdateUI(star);
        currentSpecialSkill.UpdateUI(star);
        if (star.SkillData is not { } skill)
            return;
        grid.ApplyList(Enumerable.Range(1, skill.MaxLevel).Select(level => new SkillDetailInfoItemData(level, skill)));
        Run(CR_CenterNextLevel(Math.Clamp(star.GetSkillLevel() + 1, 1, skill.MaxLevel)));
    }

    protected override void OnClose() { }

    void CloseWithSound()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn_Back);
        Close();
    }

    /// <summary>Scrolls to a level. Waits for one frame, because the layout has to position the levels first.</summary>
    IEnumerator<object?> CR_CenterNextLevel(int level)
    {
        yield return null;
        grid.FindSlot(item => item.GetData().SkillLevel == level)?.Object.Get<NodeCenterOnClick>()?.MoveToCenter();
    }
}

public sealed class SkillDetailInfoPopupParam : PopupParam
{
    public required CharacterData CharacterData { get; init; }
}

public sealed class SkillDetailInfoPopupInitData : PopupInitData<SkillDetailInfoPopupParam>;

public sealed class SkillDetailInfoPopupLoadingBlock
    : PopupLoadingBlock<SkillDetailInfoPopupParam, SkillDetailInfoPopupInitData>;
