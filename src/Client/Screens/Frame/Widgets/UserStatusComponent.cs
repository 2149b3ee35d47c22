using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The player's level, exp, name and region: as they are at any time, or on the way from before a gain to after it.
/// Each part may be missing.
/// </summary>
public sealed class UserStatusComponent : Component
{
    AddExpToUserResult? guageAnimationData;
    IUserStatusMapper? watched;
    Action<int>? levelUpAction;
    Action<float>? onChangeAction;
    Action? animationEndAction;
    Func<IEnumerator<object?>>? postLevelUp;

    public Label? UserLevelLabel { get; set; }
    public Label? UserExpLabel { get; set; }
    public Image? UserExpGaugeSprite { get; set; }
    public Bar? UserExpGuageProgressBar { get; set; }
    public Label? UserNameLabel { get; set; }
    public Label? AreaLabel { get; set; }

    static IUserStatusMapper? Player => ScreenMappers.UserStatusMapper;
    static IUserExpMapper? Levels => ScreenMappers.UserExpMapper;

    /// <summary>Shows what a gain did, until it is switched off.</summary>
    public void InitForAnimationData(AddExpToUserResult? data)
    {
        if (data == null)
            return;
        guageAnimationData = data;
        Unsubscribe();
        ForceUpdate();
    }

    // Only for a gain that is shown.
    public void SetLevelUpAction(Action<int>? action) => Keep(ref levelUpAction, action);

    public void SetOnChangeAction(Action<float>? action) => Keep(ref onChangeAction, action);

    public void SetExpAniEndAction(Action? action) => Keep(ref animationEndAction, action);

    /// <summary>Runs after each new level; the bar waits for it.</summary>
    public void SetPostLevelUpProcess(Func<IEnumerator<object?>>? routine) => Keep(ref postLevelUp, routine);

    public void StartExpAni()
    {
        if (guageAnimationData is not { } gain)
            return;
        if (Object.ActiveInTree && gain.PrevLevel < Levels?.GetMaxLevel())
            Run(AniGuage(gain, Levels));
        else
            animationEndAction?.Invoke();
    }

    /// <summary>Back to before the gain.</summary>
    public void ForceUpdate()
    {
        if (guageAnimationData is not { } gain)
            return;
        ShowLevel(gain.PrevLevel);
        ShowExp(gain.PrevLevel, Levels?.GetUserExpRatio(gain.PrevLevel, gain.PrevExp) ?? 0);
        ShowName();
    }

    /// <summary>The player's own profile.</summary>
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
        watched = Player;
        watched?.RegisterSubscriber(OnLevel, "Level");
        watched?.RegisterSubscriber(OnExp, "Exp");
        watched?.RegisterSubscriber(OnNickName, "NickName");
        Refresh();
    }

    protected override void Disabled()
    {
        Unsubscribe();
        (guageAnimationData, levelUpAction) = (null, null);
    }

    void Unsubscribe()
    {
        foreach (var callback in (ReadOnlySpan<OnPropertyChangedCallback<int>>)[OnLevel, OnExp, OnNickName])
            watched?.RemoveSubscriber(callback);
        watched = null;
    }

    void OnLevel(string key, int before, int now) => Refresh();

    void OnExp(string key, int before, int now) => Refresh();

    void OnNickName(string key, int before, int now) => Refresh();

    void Refresh()
    {
        if (Player is not { } player)
            return;
        ShowLevel(player.Level);
        ShowExp(player.Level, player.ExpRatio);
        ShowName();
    }

    void ShowLevel(int level) => UserLevelLabel?.Text = $"{level:D2}";

    /// <summary>At the highest level there is no way left.</summary>
    void ShowExp(int level, float ratio)
    {
        if (level >= Levels?.GetMaxLevel())
            ratio = 0;
        UserExpLabel?.Text = $"{(int)(ratio * 100):D2}";
        UserExpGaugeSprite?.Filled = ratio;
        UserExpGuageProgressBar?.Value = ratio;
    }

    void ShowName()
    {
        if (Player is not { } player)
            return;
        UserNameLabel?.Text = player.ShownName();
        AreaLabel?.Text = ScreenMappers.SectorInfoMapper?.GetSectorInfoBase(player.Asset.RegionId).SectorName ?? "";
    }

    /// <summary>
    /// Draws the exp in like a spring. Level by level it ends where the account stands, however large the steps are.
    /// </summary>
    IEnumerator<object?> AniGuage(AddExpToUserResult gain, IUserExpMapper levels)
    {
        const double strength = 6;
        const float near = 0.01f;

        float exp = gain.PrevExp;
        float remaining = gain.DeltaExp;
        for (int level = gain.PrevLevel; ; )
        {
            float step = Spring.Move(0, remaining, strength, Clock.Delta);
            bool ends = Math.Abs(step) < near;
            exp += step;
            remaining -= step;
            while (level < gain.NewLevel && (ends || levels.IsUserLevelChanged(level, (int)exp)))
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
            if (level >= levels.GetMaxLevel())
                break; // nothing lies beyond: the bar stays full
            if (ends)
                exp = gain.NewExp;
            ShowExp(level, levels.GetUserExpRatio(level, (int)exp));
            onChangeAction?.Invoke(step);
            if (ends)
                break;
            yield return Wait.EndOfFrame;
        }
        animationEndAction?.Invoke();
    }

    void Keep<T>(ref T? kept, T? given)
        where T : class
    {
        if (guageAnimationData != null)
            kept = given;
    }
}
