using Orrik.Foundation;
using static Velmora.Data.NewCharacterBase;

namespace Velmora;

// The badges of the star room.
partial class VLUCharacterManager
{
    StarTickerCountHolder[] holders = [];

    public void ApplySuperStatUpHolderCount() => Holder<SuperStatUpTickerCountHolder>().Apply();

    public void ApplyStatUpHolderCount() => Holder<StatUpTickerCountHolder>().Apply();

    public void ApplyClassUpHolderCount() => Holder<ClassUpTickerCountHolder>().Apply();

    public void ApplyAwakeHolderCount() => Holder<AwakeTickerCountHolder>().Apply();

    public void ApplyAllHolderCount()
    {
        foreach (var holder in holders)
            holder.Apply();
    }

    /// <summary>Looks at all of them, after the stars have changed.</summary>
    public void EvaluateCharacterTicker()
    {
        foreach (
            var key in (string[])["SUPER_ENHANCE_NEW", "ENHANCE_NEW", "CLASSUP_NEW", "AWAKENING_SCENE", "SCHEDULE_NEW"]
        )
            TickerManager.Instance.FindNode(key).EvaluateOnce();
        TickerManager.Instance.FindNode("MANAGEMENT_NEW").UpdateNodeTicker();
    }

    void InitTicker()
    {
        holders =
        [
            Holder<SuperStatUpTickerCountHolder>(),
            Holder<StatUpTickerCountHolder>(),
            Holder<ClassUpTickerCountHolder>(),
            Holder<AwakeTickerCountHolder>(),
        ];
        var tree = TickerManager.Instance;
        Install(
            "SUPER_ENHANCE_NEW",
            () => Evaluate(holders[0], star => IsEnableSuperStatUpForTicker(star.Model), CharacterType.SuperStatUp)
        );
        Install("ENHANCE_NEW", () => Evaluate(holders[1], star => IsEnableStatUp(star.Model), CharacterType.StatUp));
        Install("CLASSUP_NEW", () => Evaluate(holders[2], star => IsEnableClassUp(star.Model)));
        Install(
            "AWAKENING_SCENE",
            () => Evaluate(holders[3], star => userAwakeningMapper.IsAvailableAwake(star.Record.CharacterInvenId))
        );
        Install("SCHEDULE_NEW", () => characterTrainingCompleteList.Count > 0);

        void Install(string key, Func<bool> isNew) =>
            tree.FindNode(key)
                .SetTerminalEvaluator(
                    (string _) =>
                        userMenuContentsMapper.GetMenuContentsState("STAR_ANTEROOM") == MenuState.ST_UNLOCK && isNew()
                );
    }

    bool Evaluate(StarTickerCountHolder holder, Func<OwnedStar, bool> canGrow, CharacterType? material = null)
    {
        foreach (var (invenId, star) in stars)
            holder.StarInvedIdBool[invenId] = canGrow(star);
        if (material is { } type)
            holder.CurrentMaterialCount = countByType.GetValueOrDefault(type);
        holder.Save();
        return holder.HasMore;
    }

    static T Holder<T>()
        where T : StarTickerCountHolder => GameStateManager.Instance.GetState<T>();
}
