using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Boosts a star, which permanently increases her note value. Each helper gives one boost. After the last normal boost,
/// the star can receive super boosts, which may fail.
/// </summary>
sealed class StarRoomSceneStarUpgradeStatUpView : GrowthCard, IGrowthView
{
    const string SuccessClip = "ani_SuperEnhance_success";
    const string FailureClip = "ani_SuperEnhance_Fail";
    const int FramesPerSecond = 30;
    const double FailureSeconds = 1;
    const float SuperNumberSize = 1.5f * NumberSize;
    const float FlameWidth = 184;

    /// <summary>Distance of the flame's lower edge from the center of the number.</summary>
    const float FlameBottom = 88;

    readonly bool isSuper;
    readonly Label levelBefore = CreateNumberLabel(OldValueColor);
    readonly Label levelAfter = CreateNumberLabel(NewValueColor);
    readonly BoostFlame flame = new(FlameWidth, 345) { Pivot = Pivot.Bottom };
    readonly AnimationPlayer clips = new();

    public StarRoomSceneStarUpgradeStatUpView(StarRoomSceneStarUpgradePage page, bool isSuper)
        : base(page)
    {
        this.isSuper = isSuper;

        Widget newLevel = levelAfter;
        if (isSuper)
        {
            levelAfter.Size = SuperNumberSize;
            levelAfter.Outline = (SKColors.White, 12); // Keeps the number readable in front of the flame.
            newLevel = new Widget()
                .Sized(FlameWidth, NotePreview.PreviewHeight)
                .With(flame.At(0, -FlameBottom), levelAfter);
        }
        AddContents(
            (isSuper ? "STARROOM_SUPER_STAT_TITLE" : "STARROOM_STAT_TITLE").UiLocalize(),
            CreateChangeRow(levelBefore, newLevel),
            SmallText((isSuper ? "STARROOM_SUPER_BOOST_HINT" : "STARROOM_BOOST_HINT").UiLocalize())
        );
        clips.Add(
            new Clip(SuccessClip, 1.1)
                .Scale(flame, 1, 2.6f, Ease.OutCubic, (0, 0.7))
                .Fade(flame, 1, 0, Ease.InQuad, (0.6, 1.1))
                .Scale(levelAfter, 1, 1.5f, Ease.OutBack, (0.3, 0.7))
        );
        clips.Add(
            new Clip(FailureClip, 0.9)
                .Scale(flame, 1, 0.2f, Ease.InCubic, (0, 0.6))
                .Fade(flame, 1, 0, Ease.InQuad, (0.3, 0.9))
        );
        Object.With(clips);
    }

    public int MaxHelpers => isSuper ? 1 : 10;
    public string ButtonText => (isSuper ? "STARROOM_DARE" : "STARROOM_STAT_TITLE").UiLocalize();

    int Level => isSuper ? Star.UserCharacter.SuperStatUpLevel : Star.UserCharacter.StatUpLevel;
    int MaxLevel => isSuper ? Star.CharacterBase!.SuperStatUpCount : Star.CharacterBase!.StatUpCount;

    /// <summary>Number format of the boosts. As long as a star has no super boosts, it shows her normal ones.</summary>
    string LevelFormat => isSuper ? $"S##;S##;+{Star.UserCharacter.StatUpLevel}" : "+##;-##;0";

    public void Show()
    {
        VariableFrameController.Current?.OverrideFrameRate(true, FramesPerSecond);
        flame.Alpha = 1;
        flame.Object.Scale = new(1);
        levelAfter.Object.Scale = new(1);
        flame.Strength = isSuper
            ? SceneData.UserCharacterMapper.GetSuperStatUpTryCountRate(Star.UserCharacter.CharacterInvenId)
            : 0;
        levelBefore.Text = Level.ToString(LevelFormat);
        Preview(0);
    }

    public GrowthOffer OnCheckCharacter(IReadOnlyList<ReuseCharacterSlotData> helpers)
    {
        Preview(helpers.Count);
        int grade = Star.CharacterBase!.DefaultGrade;
        int newLevel = Level + helpers.Count;
        int price = isSuper
            ? Growth.GetCharacterSuperStatUpCost(grade, Level, newLevel)
            : Growth.GetCharacterStatUpCost(grade, Level, newLevel);
        return new(price, IsReady: price > 0, IsFull: newLevel >= MaxLevel);
    }

    /// <summary>
    /// Boosts the star. Super boosts need no confirmation for rare helpers, because their helpers have no other use.
    /// </summary>
    public void Grow(IReadOnlyList<ReuseCharacterSlotData> helpers, int price) =>
        GrowthChecks.ConfirmRareHelpers(
            isSuper ? [] : helpers.Select(static helper => helper.CharacterData!.CharacterBase!.DefaultGrade),
            () => GrowthChecks.CheckGold(SceneData.UserStatusMapper, price, () => Send(helpers, price), Page.EndGrowth),
            Page.EndGrowth
        );

    protected override void Disabled() => VariableFrameController.Current?.OverrideFrameRate(false);

    void Send(IReadOnlyList<ReuseCharacterSlotData> helpers, int price)
    {
        int invenId = Star.UserCharacter.CharacterInvenId;
        int previousNote = Star.GetNote();
        if (!isSuper)
        {
            new WebRequest2()
                .statUpCharacter(invenId, GetInvenIds(helpers), price)
                .SendWithReply(isAccepted =>
                {
                    if (isAccepted)
                        Finish(hasSucceeded: true);
                    else
                        Page.EndGrowth();
                });
            return;
        }
        new WebRequest2()
            .superStatUpCharacter(invenId, helpers[0].InvenId)
            .LoadingRequest(
                reply =>
                {
                    var result = WebResponseProcessor.FindResult<SuperStatUpCharacterResponse>(
                        WebProtocol.superStatUpCharacter,
                        reply
                    );
                    if (result != null)
                        Finish(result.Status);
                    else
                        Page.EndGrowth();
                },
                Page.EndGrowth
            );

        void Finish(bool hasSucceeded)
        {
            Page.NotifyCountChanged();
            if (Page.IsAlive)
                Page.Run(ShowResult(previousNote, hasSucceeded));
        }
    }

    /// <summary>Shows the result of a boost. Afterwards, closes the page if no further boost is possible.</summary>
    IEnumerator<object?> ShowResult(int previousNote, bool hasSucceeded)
    {
        try
        {
            if (isSuper)
                using (InputLock.Acquire(Page))
                    yield return AnimateSuperBoost(hasSucceeded);
            Page.Refresh();
            if (hasSucceeded)
            {
                VL2AudioPlayer.Play(eSoundList.SFX_Training_Effect);
                Page.NestedTrack.Show(StarStatUpResultPopup.Create(Star, Star.GetNote() - previousNote));
            }
            else
            {
                WebRequest2.UI.ShowToast("SUPERENHANCE_FAILED_MESSAGE".UiLocalize());
                yield return Wait.Seconds(FailureSeconds);
            }
            if (Level < MaxLevel && Page.HasHelpers)
                yield break;
            yield return Wait.Until(() => !Page.NestedTrack.Running);
            Page.Close();
        }
        finally
        {
            Page.EndGrowth();
        }
    }

    /// <summary>Plays the animation of a super boost.</summary>
    IEnumerator<object?> AnimateSuperBoost(bool hasSucceeded)
    {
        VL2AudioPlayer.Play(hasSucceeded ? eSoundList.SFX_Super_StatUp_Success : eSoundList.SFX_Super_StatUP_Fail);
        yield return clips.Play(hasSucceeded ? SuccessClip : FailureClip);
        if (!hasSucceeded)
            Page.PlayFigureClip(StarRoomSceneStarUpgradePage.FailClip);
    }

    void Preview(int helperCount)
    {
        levelAfter.Text = (Level + helperCount).ToString(LevelFormat);
        var row = Star.CharacterBase!;
        int notePerBoost = isSuper ? row.NoteSuperStatUpValue : row.NoteStatUpValue;
        Notes.Show(Star, Star.GetNote() + helperCount * notePerBoost);
    }
}
