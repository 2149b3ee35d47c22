using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the player's name, region, level and experience points. It either follows the account or animates a gain of
/// experience points. Each part is optional.
/// </summary>
public sealed class UserStatusComponent : Component
{
    AddExpToUserResult? guageAnimationData;
    IUserStatusMapper? observedAccount;
    Action<int>? levelUpAction;
    Action<float>? onChangeAction;
    Action? animationEndAction;
    Func<IEnumerator<object?>>? postLevelUp;

    public Label? UserLevelLabel { get; set; }
    public Label? UserExpLabel { get; set; }
    public Image? UserExpGaugeSprite { get; set; }
    public Bar? UserExpGaugeProgressBar { get; set; }
    public Label? UserNameLabel { get; set; }
    public Label? AreaLabel { get; set; }

    static IUserStatusMapper? Player => ScreenMappers.UserStatusMapper;
    static IUserExpMapper? Levels => ScreenMappers.UserExpMapper;

    /// <summary>Shows a gain instead of the current values until the component is deactivated.</summary>
    public void InitForAnimationData(AddExpToUserResult? data)
    {
        if (data == null)
            return;
        guageAnimationData = data;
        Unsubscribe();
        ForceUpdate();
    }

    // The following callbacks only have an effect after InitForAnimationData.
    public void SetLevelUpAction(Action<int>? action) => SetCallback(ref levelUpAction, action);

    public void SetOnChangeAction(Action<float>? action) => SetCallback(ref onChangeAction, action);

    public void SetExpAniEndAction(Action? action) => SetCallback(ref animationEndAction, action);

    /// <summary>Sets a routine that runs after each new level. The animation continues once it has finished.</summary>
    public void SetPostLevelUpProcess(Func<IEnumerator<object?>>? routine) => SetCallback(ref postLevelUp, routine);

    public void StartExpAni()
    {
        if (guageAnimationData is not { } gain)
            return;
        if (Object.ActiveInHierarchy && gain.PrevLevel < Levels?.GetMaxLevel())
            Run(AniGuage(gain, Levels));
        else
            animationEndAction?.Invoke();
    }

    /// <summary>Shows the values before the gain.</summary>
    public void ForceUpdate()
    {
        if (guageAnimationData is not { } gain)
            return;
        ShowLevel(gain.PrevLevel);
        ShowExp(gain.PrevLevel, Levels?.GetUserExpRatio(gain.PrevLevel, gain.PrevExp) ?? 0);
        ShowName();
    }

    /// <summary>Opens the player's profile.</summary>
    public void OnClick()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        UserProfilePopup.Create().Open();
    }

    protected override void Enabled()
    {
        if (guageAnimationData != null)
        {
            ForceUpdate();
            return;
        }
        observedAccount = Player;
        observedAccount?.RegisterSubscriber(OnLevel, "Level");
        observedAccount?.RegisterSubscriber(OnExp, "Exp");
        observedAccount?.RegisterSubscriber(OnNickName, "NickName");
        Refresh();
    }

    protected override void Disabled()
    {
        Unsubscribe();
        guageAnimationData = null;
        levelUpAction = null;
        onChangeAction = null;
        animationEndAction = null;
        postLevelUp = null;
    }

    void Unsubscribe()
    {
        foreach (var callback in (ReadOnlySpan<OnPropertyChangedCallback<int>>)[OnLevel, OnExp, OnNickName])
            observedAccount?.RemoveSubscriber(callback);
        observedAccount = null;
    }

    void OnLevel(string key, int oldValue, int newValue) => Refresh();

    void OnExp(string key, int oldValue, int newValue) => Refresh();

    void OnNickName(string key, int oldValue, int newValue) => Refresh();

    void Refresh()
    {
        if (Player is not { } player)
            return;
        ShowLevel(player.Level);
        ShowExp(player.Level, player.ExpRatio);
        ShowName();
    }

    void ShowLevel(int level) => UserLevelLabel?.Text = $"{level:D2}";

    /// <summary>Shows the progress to the next level, which is empty at the highest level.</summary>
    void ShowExp(int level, float ratio)
    {
        if (level >= Levels?.GetMaxLevel())
            ratio = 0;
        UserExpLabel?.Text = $"{(int)(ratio * 100):D2}";
        UserExpGaugeSprite?.FillAmount = ratio;
        UserExpGaugeProgressBar?.Value = ratio;
    }

    void ShowName()
    {
        if (Player is not { } player)
            return;
        UserNameLabel?.Text = player.GetDisplayName();
        AreaLabel?.Text = ScreenMappers.SectorInfoMapper?.GetSectorInfoBase(player.Asset.RegionId).SectorName ?? "";
    }

    /// <summary>
    /// Animates a gain, fast at first and then more slowly. It stops at each new level and always ends with the values
    /// of the account, whatever the frame rate is.
    /// </summary>
    IEnumerator<object?> AniGuage(AddExpToUserResult gain, IUserExpMapper levels)
    {
        const double strength = 6;
        const float minStep = 0.01f;

        float exp = gain.PrevExp;
        float remaining = gain.DeltaExp;
        int level = gain.PrevLevel;
        while (true)
        {
            float step = Spring.Approach(0, remaining, strength, Clock.DeltaTime);
            bool isLastStep = Math.Abs(step) < minStep;
            exp += step;
            remaining -= step;
            while (level < gain.NewLevel && (isLastStep || levels.IsUserLevelChanged(level, (int)exp)))
            {
                ShowExp(level, 1);
                yield return Wait.EndOfFrame;
                exp = Math.Max(0, exp - levels.GetUserExp(level));
                ShowLevel(++level);
                if (postLevelUp != null)
                    yield return Run(postLevelUp());
                SDKManager.GetInstance().LevelUp(level);
                levelUpAction?.Invoke(level);
            }
            // At the highest level, the bar stays full.
            if (level >= levels.GetMaxLevel())
                break;
            if (isLastStep)
                exp = gain.NewExp;
            ShowExp(level, levels.GetUserExpRatio(level, (int)exp));
            onChangeAction?.Invoke(step);
            if (isLastStep)
                break;
            yield return Wait.EndOfFrame;
        }
        animationEndAction?.Invoke();
    }

    void SetCallback<T>(ref T? storedCallback, T? callback)
        where T : class
    {
        if (guageAnimationData != null)
            storedCallback = callback;
    }
}
