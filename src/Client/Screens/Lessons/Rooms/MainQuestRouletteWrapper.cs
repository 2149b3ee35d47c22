using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The lucky boxes during a lesson of the story. After a few seconds, the player can open one with the rewards of the
/// quest.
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

    /// <summary>
    /// The free draw of the lesson. Its times are in seconds and measured by this device instead of the server.
    /// </summary>
    sealed class MainQuestRouletteFreeStatus : IUserRouletteFreeStatus
    {
        const int FirstWaitSeconds = 5;
        const int NextWaitSeconds = 3600;
        const int MinRemainingSeconds = 10;

        double readyTime = Clock.RealTime + FirstWaitSeconds;

        public int Count { get; private set; } = 1;
        public int Cooltime => Count > 0 ? SecondsUntilReady : 0;
        public int RemainingTime => Count > 0 ? 0 : Math.Max(SecondsUntilReady, MinRemainingSeconds);

        int SecondsUntilReady => (int)Math.Ceiling(Math.Max(readyTime - Clock.RealTime, 0));

        public void Use()
        {
            Count = 0;
            readyTime = Clock.RealTime + NextWaitSeconds;
        }

        public void UpdateTimer() { }
    }
}
