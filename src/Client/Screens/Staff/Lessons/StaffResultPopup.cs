using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The result of lessons that a <see cref="StaffResultPopup"/> shows.</summary>
public sealed class StaffResultPopupParam : PopupParam
{
    /// <summary>The star, who has the new experience already.</summary>
    public required CharacterData SelectedData { get; init; }

    /// <summary>Levels and experience of the star before the lessons.</summary>
    public required BackUpExp BackupExp { get; init; }
    public LessonGain Gain { get; init; }

    /// <summary>What the player's account has gained. Null in a lesson of the story.</summary>
    public AddExpToUserResult? AddUserExpResult { get; init; }
}

public sealed class StaffResultPopupInitData : PopupInitData<StaffResultPopupParam>;

public sealed class StaffResultPopupLoadingBlock : PopupLoadingBlock<StaffResultPopupParam, StaffResultPopupInitData>;

/// <summary>
/// Shows the experience that a star and the player have gained from lessons, and then announces what this has unlocked.
/// </summary>
[LoadingBlockDefinition(typeof(StaffResultPopupLoadingBlock))]
public sealed partial class StaffResultPopup : DataPopup
{
    const double StepSeconds = 0.5;
    const double EndDelaySeconds = 2;

    bool isPlaySfx;

    /// <summary>The new level of the player's account, or null if it has not changed.</summary>
    int? newLevel;

    StaffResultPopupParam Param => ((StaffResultPopupInitData)InitData!).Param;

    public static StaffResultPopup Create(
        CharacterData star,
        BackUpExp before,
        LessonGain gain,
        AddExpToUserResult? account
    ) =>
        CreatePopup<StaffResultPopup>(
            new StaffResultPopupParam
            {
                SelectedData = star,
                BackupExp = before,
                Gain = gain,
                AddUserExpResult = account,
            }
        );

    protected override void OnOpen()
    {
        var star = Param.SelectedData;
        var growth = InitData!.Tables.CharacterManager;
        CharacterDataExtension.ApplyFullImage(figure, star);
        side.Fill = star.GetElement().GetColor();
        name.ApplyName(star);
        skill.Show(star, growth, Param.BackupExp);
        type.Show(star, growth, Param.BackupExp);
        exp.Object.Active = Param.AddUserExpResult != null;
        if (Param.AddUserExpResult is { } account)
            exp.UpdateUI(account, level => newLevel = level, AllSequenceEnd);
        Run(StartAnim());
    }

    protected override void OnClose() => StopSfx();

    /// <summary>
    /// Fills the gauges one after another. Input stays locked for a moment after the last one has started.
    /// </summary>
    IEnumerator<object?> StartAnim()
    {
        using var locked = InputLock.Acquire(this);
        (ExpGainView View, int Exp)[] gains = [(skill, Param.Gain.SkillExp), (type, Param.Gain.TypeExp)];
        foreach (var (view, gainedExp) in gains)
        {
            if (gainedExp <= 0)
                continue;
            PlaySfx();
            view.Add(gainedExp);
            yield return Wait.Seconds(StepSeconds);
        }
        if (Param.AddUserExpResult == null)
            AllSequenceEnd();
        else
        {
            PlaySfx();
            exp.AddExpAniStart();
        }
        yield return Wait.Seconds(EndDelaySeconds);
    }

    /// <summary>Starts the sound of filling gauges, unless it is playing already.</summary>
    void PlaySfx()
    {
        if (isPlaySfx)
            return;
        isPlaySfx = true;
        VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Star_Exp_Charge, VL2MusicChannelType.OutgameBgm2);
    }

    void StopSfx()
    {
        if (isPlaySfx)
            VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
        isPlaySfx = false;
    }

    /// <summary>
    /// Allows the player to close the popup, and announces the new level and what it has unlocked. A story makes its
    /// own announcements.
    /// </summary>
    void AllSequenceEnd()
    {
        StopSfx();
        okButton.SetActive(true);
        CloseableByBackButton = true;
        Debug.Log("StaffResultPopup.ShowPopups");
        if (ScenarioPlayer.IsOpen)
            return;
        if (newLevel is { } level)
            NestedTrack.Show(LevelUpPopup.Create(level));
        UnlockMessages.Show(NestedTrack, InitData!);
    }
}
