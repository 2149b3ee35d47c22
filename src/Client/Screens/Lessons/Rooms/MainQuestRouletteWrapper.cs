using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The lucky boxes of the story: after a moment one can be opened, and it holds what the quest brings.
/// </summary>
public sealed class MainQuestRouletteWrapper(MainQuestData quest, VL2UserManager player)
    : MainQuestWrapperBase(quest, player),
        IUserRouletteMapper
{
    readonly MainQuestRouletteFreeStatus rouletteStatus = new();

    public IUserRouletteFreeStatus GetRouletteStatus() => rouletteStatus;

    public void RequestPerformRoulette(Action<string>? reply = null, Action? failed = null) =>
        RequestMainQuestResult(
            (text, _) =>
            {
                rouletteStatus.Use();
                reply?.Invoke(text);
            },
            failed
        );

    protected override IReadOnlyList<RewardType> GetIncludeRewardTypeList() =>
        [RewardType.RT_CHARACTER, RewardType.RT_ASSET, RewardType.RT_ITEM];

    /// <summary>Its times are those of this device.</summary>
    sealed class MainQuestRouletteFreeStatus : IUserRouletteFreeStatus
    {
        const int FirstWait = 5;
        const int NextWait = 3600;
        const int ShortestWait = 10;

        double readyAt = Clock.RealTime + FirstWait;

        public int Count { get; private set; } = 1;
        public int Cooltime => Count > 0 ? Left : 0;
        public int RemainingTime => Count > 0 ? 0 : Math.Max(Left, ShortestWait);

        int Left => (int)Math.Ceiling(Math.Max(readyAt - Clock.RealTime, 0));

        public void Use() => (Count, readyAt) = (0, Clock.RealTime + NextWait);

        public void UpdateTimer() { }
    }
}
