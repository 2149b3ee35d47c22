/*
 * Connects the badges to the current state of the stars. InitTicker fetches the four holders and
 * gives each badge an evaluator; until it has run, holders is empty and ApplyAllHolderCount does
 * nothing. When a badge is evaluated, Evaluate refreshes its holder from stars and countByType,
 * saves it and compares it with what the player has seen. The Apply methods move that mark up to
 * the current numbers. SCHEDULE_NEW has no holder and depends only on
 * characterTrainingCompleteList.
 */
using Orrik.Foundation;
using static Velmora.Data.NewCharacterBase;

namespace Velmora;

// The badges of the star room.
partial class VLUCharacterManager
{
    StarTickerCountHolder[] holders = [];

    public void ApplySuperStatUpHolderCount() => GetHolder<SuperStatUpTickerCountHolder>().Apply();

    public void ApplyStatUpHolderCount() => GetHolder<StatUpTickerCountHolder>().Apply();

    public void ApplyClassUpHolderCount() => GetHolder<ClassUpTickerCountHolder>().Apply();

    public void ApplyAwakeHolderCount() => GetHolder<AwakeTickerCountHolder>().Apply();

    public void ApplyAllHolderCount()
    {
        foreach (var holder in holders)
            holder.Apply();
    }

    /// <summary>Updates all badges. Call this after the stars have changed.</summary>
    public void EvaluateCharacterTicker()
    {
        string[] badges = ["SUPER_ENHANCE_NEW", "ENHANCE_NEW", "CLASSUP_NEW", "AWAKENING_SCENE", "SCHEDULE_NEW"];
        foreach (string badge in badges)
            TickerManager.Instance.FindNode(badge).EvaluateOnce();
        // InitTicker sets no evaluator for this node. It is updated last, when the five badges
        // above have their new state.
        TickerManager.Instance.FindNode("MANAGEMENT_NEW").UpdateNodeTicker();
    }

    void InitTicker()
    {
        var superStatUps = GetHolder<SuperStatUpTickerCountHolder>();
        var statUps = GetHolder<StatUpTickerCountHolder>();
        var classUps = GetHolder<ClassUpTickerCountHolder>();
        var awakenings = GetHolder<AwakeTickerCountHolder>();
        holders = [superStatUps, statUps, classUps, awakenings];

        // The lambdas run at each evaluation and not here, so they see the stars of that moment.
        // While the menu is locked, isNew is not called and the holder stays as it was.
        SetEvaluator(
            "SUPER_ENHANCE_NEW",
            () => Evaluate(superStatUps, star => IsEnableSuperStatUpForTicker(star.Model), CharacterType.SuperStatUp)
        );
        SetEvaluator("ENHANCE_NEW", () => Evaluate(statUps, star => IsEnableStatUp(star.Model), CharacterType.StatUp));
        SetEvaluator("CLASSUP_NEW", () => Evaluate(classUps, star => IsEnableClassUp(star.Model)));
        SetEvaluator(
            "AWAKENING_SCENE",
            () => Evaluate(awakenings, star => userAwakeningMapper.IsAvailableAwake(star.Record.CharacterInvenId))
        );
        SetEvaluator("SCHEDULE_NEW", () => characterTrainingCompleteList.Count > 0);

        // The star room has no badges before it is unlocked.
        void SetEvaluator(string badge, Func<bool> isNew) =>
            TickerManager
                .Instance.FindNode(badge)
                .SetTerminalEvaluator(
                    (string _) =>
                        userMenuContentsMapper.GetMenuContentsState("STAR_ANTEROOM") == MenuState.ST_UNLOCK && isNew()
                );
    }

    /// <summary>Updates what can be improved, and returns whether the player has not seen all of it.</summary>
    /// <param name="material">Type of the stars that are used up as material, if there is one.</param>
    bool Evaluate(StarTickerCountHolder holder, Func<OwnedStar, bool> canImprove, CharacterType? material = null)
    {
        // Only stars in the dictionary are written. The entry of a star that has left it still
        // counts until the holder's Remove is called.
        foreach (var (invenId, star) in stars)
            holder.StarInvedIdBool[invenId] = canImprove(star);
        // Class-ups and awakenings pass no type, so their material count is left alone.
        if (material is { } type)
            holder.CurrentMaterialCount = countByType.GetValueOrDefault(type);
        holder.Save();
        // Only numbers are compared: with 2 stars seen, 3 improvable ones show the badge, but 2
        // different ones don't.
        return holder.HasMore;
    }

    static T GetHolder<T>()
        where T : StarTickerCountHolder => GameStateManager.Instance.GetState<T>();
}
