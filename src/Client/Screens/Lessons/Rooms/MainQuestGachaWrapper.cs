using Velmora.Data;

namespace Velmora;

/// <summary>
/// The castings during a lesson of the story. The player can try one for free, which brings the star that is the reward
/// of the quest.
/// </summary>
public sealed class MainQuestGachaWrapper(IUserGachaMapper castings, MainQuestData quest, VL2UserManager player)
    : MainQuestWrapperBase(quest, player),
        IUserGachaMapper
{
    /// <summary>Seconds until the next free casting that the screen shows after the lesson.</summary>
    const int SecondsUntilNextCasting = 20;

    bool isUsed;

    public IReadOnlyList<GachaData> CreateFreeStarCastingList() =>
        UseLessonStatus(castings.CreateFreeStarCastingList());

    public IReadOnlyList<GachaData> CreateStarCastingList(GachaGradeType gradeType) =>
        UseLessonStatus(castings.CreateStarCastingList(gradeType));

    public void RequestPerformGacha(
        int gachaId,
        int gachaCount,
        bool isFree,
        Action<string>? reply = null,
        Action? failed = null
    ) =>
        RequestMainQuestResult(
            (text, _) =>
            {
                isUsed = true;
                reply?.Invoke(text);
            },
            failed
        );

    // The castings of a lesson only exist on this device, so the server has no bonus or status for them.
    public void RequestGetGachaBonus(GachaBonusType target, Action<string>? reply = null, Action? failed = null) =>
        reply?.Invoke("");

    public void RequestGetGachaFreeStatus(Action<string>? reply = null, Action? failed = null) => reply?.Invoke("");

    public IReadOnlyList<GachaData> CreateCastingBonusList() => castings.CreateCastingBonusList();

    public IReadOnlyList<GachaData> CreateStaffCastingList() => castings.CreateStaffCastingList();

    public IReadOnlyList<CharacterPieceScoutData> CreateCharacterPieceScoutList() =>
        castings.CreateCharacterPieceScoutList();

    public IReadOnlyList<TicketPieceScoutData> CreateTicketPieceScoutList() => castings.CreateTicketPieceScoutList();

    public CharacterPieceScoutData CreateScoutDataFromCharacterBase(NewCharacterBase character) =>
        castings.CreateScoutDataFromCharacterBase(character);

    public void UpdateTimer() => castings.UpdateTimer();

    public GetPickupGachaListResponse GetPickupGachaData() => castings.GetPickupGachaData();

    public IReadOnlyList<GachaProb>? GetGachaProb(int gachaId) => castings.GetGachaProb(gachaId);

    public GachaProbUpEvent? GetGachaProbUpEvent(int gachaId) => castings.GetGachaProbUpEvent(gachaId);

    public void EvaluateCastingTicker() => castings.EvaluateCastingTicker();

    public void EvaluateStaffGachaTicker() => castings.EvaluateStaffGachaTicker();

    public void EvaluateScoutTicker() => castings.EvaluateScoutTicker();

    public void ApplyGachaCountHolder() => castings.ApplyGachaCountHolder();

    /// <summary>
    /// Does nothing: the player has only seen the free casting of the lesson. Their own ones still get a badge.
    /// </summary>
    public void ApplyCastingCountHolder() { }

    public void ApplyScoutCountHolder() => castings.ApplyScoutCountHolder();

    public void ApplyStaffGachaCountHolder() => castings.ApplyStaffGachaCountHolder();

    protected override IReadOnlyList<RewardType> GetIncludeRewardTypeList() => [RewardType.RT_CHARACTER];

    IReadOnlyList<GachaData> UseLessonStatus(IReadOnlyList<GachaData> list) => [.. list.Select(UseLessonStatus)];

    GachaData UseLessonStatus(GachaData casting)
    {
        if (casting.UserGachaFreeStatus is not { } ownStatus)
            return casting;
        return casting with { UserGachaFreeStatus = new MainQuestGachaFreeStatus(ownStatus, this) };
    }

    /// <summary>
    /// The free castings during the lesson. Screens keep this object, so it always reflects the current state.
    /// </summary>
    sealed class MainQuestGachaFreeStatus(IUserGachaFreeStatus ownStatus, MainQuestGachaWrapper lesson)
        : IUserGachaFreeStatus
    {
        public int GachaId => ownStatus.GachaId;
        public bool IsLocked => ownStatus.IsLocked;
        public int Count => lesson.isUsed ? 0 : 1;
        public int RemainTime => lesson.isUsed ? SecondsUntilNextCasting : 0;
        public int CoolTime => 0;
    }
}
