/*
 * Previews the experience a star would gain from the checked helpers, then sends the request and
 * animates the result. The page calls OnCheckCharacter whenever the selection changes, Show to
 * reset the card, and Grow when the button is pressed. They share expectedExp: OnCheckCharacter
 * sets it, Preview turns it into a level, and Grow remembers it for the animation. While
 * isAnimating is set, changes to the selection leave the preview alone.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets a star practice: she gains experience from her helpers.</summary>
sealed class StarRoomSceneStarUpgradeTrainingView : GrowthCard, IGrowthView
{
    /// <summary>Seconds for which the final state of the bar stays visible before the results are shown.</summary>
    const double FinalStateSeconds = 0.3;

    /// <summary>
    /// Only Show sets this label, while Preview updates levelAfter with each change of the helpers.
    /// </summary>
    readonly Label levelBefore = CreateNumberLabel(OldValueColor);
    readonly Label levelAfter = CreateNumberLabel(NewValueColor);
    readonly Label maxLevelLabel = Text("", 32, Theme.SecondaryTextColor);
    readonly Label gained = Text("", Theme.FontSizes.Tab, NewValueColor);
    readonly Label remaining = SmallText("");
    readonly ExpBars exp = new(InnerWidth);

    /// <summary>Experience that the checked helpers give.</summary>
    int expectedExp;

    /// <summary>
    /// Whether the gained experience is being animated. Meanwhile, the preview stays unchanged although no helpers are
    /// checked anymore.
    /// </summary>
    bool isAnimating;

    public StarRoomSceneStarUpgradeTrainingView(StarRoomSceneStarUpgradePage page)
        : base(page) =>
        AddContents(
            "STAR_LEVEL".UiLocalize(),
            CreateChangeRow(levelBefore, levelAfter, maxLevelLabel),
            Column(
                20,
                exp,
                Row(0, Row(10, new Icon("star", Theme.Buttons.IconSize, NewValueColor), gained), remaining)
                    .Spread(InnerWidth)
            )
        );

    public int MaxHelpers => 10;
    public string ButtonText => "STARROOM_PRACTISE".UiLocalize();

    IUserCharacter StarRecord => Star.UserCharacter;
    int MaxLevel => Growth.GetMaxLevel(StarRecord.Grade);

    /// <summary>
    /// Both bars start from the star's current experience. Afterwards, checked helpers move only
    /// the expected one, so the difference between them is the gain. That bar is activated again
    /// because FillBar hides it.
    /// </summary>
    public void Show()
    {
        expectedExp = 0;
        levelBefore.Text = LevelText.FormatNumber(StarRecord.Level, Star.IsMaxLevel());
        StartGauge(exp.Expected);
        StartGauge(exp.Current);
        exp.Expected.Object.Active = true;
        Preview();

        void StartGauge(Guage gauge) =>
            gauge.OnStart(StarRecord.Exp, maxLvExp: 0, StarRecord.Level, MaxLevel, ResolveLevel, Guage.AniSpeed.Normal);
    }

    public GrowthOffer OnCheckCharacter(IReadOnlyList<ReuseCharacterSlotData> helpers)
    {
        // ListHelpers unchecks everyone during the animation and ends up here. The default offer
        // has price 0 and is not ready, so the button stays disabled, and expectedExp keeps its
        // value.
        if (isAnimating)
            return default;
        int totalExp = helpers.Sum(helper => GetTrainingExp(helper.CharacterData!));
        // The bar takes differences: going from 300 to 500 adds 200, and unchecking adds a
        // negative amount. With no difference the bar is not touched, which matters on opening,
        // when Refresh lists the helpers before Show has started the bars.
        if (totalExp != expectedExp)
            exp.Expected.AddExp(totalExp - expectedExp);
        expectedExp = totalExp;
        Preview();
        int price = Growth.GetTrainingCost(
            StarRecord.Grade,
            helpers.Select(static helper => helper.CharacterData!.UserCharacter.Grade)
        );
        // Readiness follows from the price, so an offer with price 0 cannot be started. IsFull
        // makes the page block further selection.
        return new(price, IsReady: price > 0, IsFull: SceneData.UserCharacterMapper.PreviewIsMaxLevel(Star, totalExp));

        int GetTrainingExp(CharacterData helper) =>
            Growth.GetTrainingExp(
                Star.CharacterBase!,
                helper.CharacterBase!,
                helper.UserCharacter.Grade,
                helper.GetLevel()
            );
    }

    /// <summary>
    /// Runs the confirmation of rare helpers, then the gold check, then Send. Each step gets
    /// Page.EndGrowth for the case that it stops there; otherwise the page would stay busy. The
    /// helpers are the page's copy of its checked list, so unchecking them later does not change
    /// this one.
    /// </summary>
    public void Grow(IReadOnlyList<ReuseCharacterSlotData> helpers, int price)
    {
        GrowthChecks.ConfirmRareHelpers(
            helpers.Select(static helper => helper.CharacterData!.UserCharacter.Grade),
            () => GrowthChecks.CheckGold(SceneData.UserStatusMapper, price, Send, Page.EndGrowth),
            Page.EndGrowth
        );

        void Send()
        {
            if (StarRecord.Level >= MaxLevel)
            {
                GrowthChecks.ShowRejection("TRANING_ALERT_MAXEXP", Page.EndGrowth);
                return;
            }
            // Remembered before the request, because AnimateGain compares them with the star's
            // state after it.
            int previousLevel = StarRecord.Level;
            int previousNote = Star.GetNote();
            int gainedExp = expectedExp;
            new WebRequest2()
                .levelUpCharacter(StarRecord.CharacterInvenId, GetInvenIds(helpers), price)
                .LoadingRequest(
                    _ =>
                    {
                        // The scene is told even if the page has been closed meanwhile. Only the
                        // animation needs a living page.
                        Page.NotifyCountChanged();
                        if (Page.IsAlive)
                            Page.Run(AnimateGain(previousLevel, previousNote, gainedExp));
                    },
                    Page.EndGrowth
                );
        }
    }

    /// <summary>
    /// Shows the level that the star will reach. The bar of her current experience is hidden if that is a higher level.
    /// </summary>
    void Preview()
    {
        // levelExp counts within the reached level. If that level takes 1,000 and levelExp is 350,
        // the text says 650 remain. At the highest level there is no next one, so the text is
        // empty.
        var (level, levelExp) = Growth.AddStarExp(StarRecord.Grade, StarRecord.Level, StarRecord.Exp, expectedExp);
        bool isMaxLevel = level >= MaxLevel;
        levelAfter.Text = LevelText.FormatNumber(level, isMaxLevel);
        maxLevelLabel.Text = isMaxLevel ? "" : $"/ {MaxLevel}";
        gained.Text = "STARROOM_EXP_GAIN".UiLocalize($"{expectedExp:N0}");
        remaining.Text = isMaxLevel
            ? ""
            : "STR_EXP_TO_NEXT_LEVEL".UiLocalize($"{Growth.GetMaxExp(level) - levelExp:N0}");
        // Once the level rises, the expected bar refers to another level, and the current
        // experience would not be comparable with it.
        exp.Current.Object.Active = level == StarRecord.Level;
        Notes.Show(Star, Star.GetNoteAtLevel(level));
    }

    /// <summary>
    /// Animates the experience that the star has gained, and then shows the results. Closes the page if she has reached
    /// her highest level.
    /// </summary>
    IEnumerator<object?> AnimateGain(int previousLevel, int previousNote, int gainedExp)
    {
        // The order matters: isAnimating is set before ListHelpers so that the preview survives,
        // and the sparks start while the helpers are still checked. The finally block also runs on
        // yield break, so the page is released on every path.
        try
        {
            isAnimating = true;
            Page.SendSparks();
            Page.ListHelpers();
            // Input is locked only while the bar fills, and is free again before the popups open.
            using (InputLock.Acquire(Page))
                yield return FillBar(gainedExp);
            isAnimating = false;
            // At the highest level the page closes instead, so the card keeps its final preview
            // until then.
            if (StarRecord.Level < MaxLevel)
                Page.Refresh();
            if (StarRecord.Level == previousLevel)
                VL2AudioPlayer.Play(eSoundList.SFX_Training_Effect);
            else
                Page.NestedTrack.Show(StarTrainingResultPopup.Create(Star, Star.GetNote() - previousNote));
            SongUnlockPopup.ShowNewSongs(Page.NestedTrack);
            if (StarRecord.Level < MaxLevel)
                yield break;
            // Leaves the result and song popups on screen until the player is done with them, and
            // only then closes the page.
            yield return Wait.Until(() => !Page.NestedTrack.Running);
            Page.Close();
        }
        finally
        {
            isAnimating = false;
            Page.EndGrowth();
        }
    }

    /// <summary>Animates the gained experience while a sound plays, and waits until the bar has stopped.</summary>
    IEnumerator<object?> FillBar(int gainedExp)
    {
        bool hasEnded = false;
        exp.Expected.Object.Active = false;
        exp.Current.Object.Active = true;
        // Registered before AddExp, so that the end cannot be missed even if the bar stops at
        // once.
        exp.Current.SetEndAniGaugeEvent(() => hasEnded = true);
        VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Star_Exp_Charge, VL2MusicChannelType.OutgameBgm2);
        try
        {
            exp.Current.AddExp(gainedExp);
            yield return Wait.Until(() => hasEnded);
        }
        finally
        {
            VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
            exp.Current.SetEndAniGaugeEvent(null);
        }
        yield return Wait.RealSeconds(FinalStateSeconds);
    }

    /// <summary>
    /// Adds the star's grade, which the bar does not pass to its callback.
    /// </summary>
    int ResolveLevel(int level, ref float currentExp, ref float requiredExp) =>
        Growth.ResolveLevel(StarRecord.Grade, level, ref currentExp, ref requiredExp);
}
