using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Boosts make a star's notes better for good, one for each helper. After the last one she can dare super boosts, which
/// may fail.
/// </summary>
sealed class StarRoomSceneStarUpgradeStatUpView : GrowthCard, IGrowthView
{
    const string Works = "ani_SuperEnhance_success";
    const string Fails = "ani_SuperEnhance_Fail";
    const int FramesPerSecond = 30;
    const double FailureSeconds = 1;

    readonly bool isSuper;
    readonly Label levelBefore = Number(Was);
    readonly Label levelAfter = Number(Becomes);
    readonly BoostFlame flame = new(160, 230) { Pivot = Pivot.Bottom };
    readonly ClipPlayer clips = new();

    public StarRoomSceneStarUpgradeStatUpView(StarRoomSceneStarUpgradePage page, bool isSuper)
        : base(page)
    {
        this.isSuper = isSuper;
        if (isSuper)
            levelAfter.Outline = (SkiaSharp.SKColors.White, 8); // it stands before the flame
        this.With(flame.Inside(left: 168, top: -72));
        Furnish(
            (isSuper ? "STARROOM_SUPER_STAT_TITLE" : "STARROOM_STAT_TITLE").UiLocalize(),
            Change(levelBefore, levelAfter),
            Small((isSuper ? "STARROOM_SUPER_BOOST_HINT" : "STARROOM_BOOST_HINT").UiLocalize())
        );
        clips.Add(
            new Clip(Works, 1.1)
                .Scale(flame, 1, 2.6f, Ease.OutCubic, (0, 0.7))
                .Fade(flame, 1, 0, Ease.InQuad, (0.6, 1.1))
                .Scale(levelAfter, 1, 1.5f, Ease.OutBack, (0.3, 0.7))
        );
        clips.Add(
            new Clip(Fails, 0.9)
                .Scale(flame, 1, 0.2f, Ease.InCubic, (0, 0.6))
                .Fade(flame, 1, 0, Ease.InQuad, (0.3, 0.9))
        );
        Object.With(clips);
    }

    public int Limit => isSuper ? 1 : 10;
    public string Verb => (isSuper ? "STARROOM_DARE" : "STARROOM_STAT_TITLE").UiLocalize();

    int Level => isSuper ? Star.UserCharacter.SuperStatUpLevel : Star.UserCharacter.StatUpLevel;
    int Last => isSuper ? Star.CharacterBase!.SuperStatUpCount : Star.CharacterBase!.StatUpCount;

    /// <summary>The first super boost follows on her last boost.</summary>
    string Format => isSuper ? $"S##;S##;+{Star.UserCharacter.StatUpLevel}" : "+##;-##;0";

    public void Show()
    {
        VariableFrameController.Current?.OverrideFrameRate(true, FramesPerSecond);
        (flame.Alpha, flame.Object.Scale, levelAfter.Object.Scale) = (1, new(1), new(1));
        flame.Rate = isSuper
            ? Room.UserCharacterMapper.GetSuperStatUpTryCountRate(Star.UserCharacter.CharacterInvenId)
            : 0;
        levelBefore.Text = Level.ToString(Format);
        Preview(0);
    }

    public GrowthOffer OnCheckCharacter(IReadOnlyList<ReuseCharacterSlotData> helpers)
    {
        Preview(helpers.Count);
        int grade = Star.CharacterBase!.DefaultGrade;
        int expected = Level + helpers.Count;
        int price = isSuper
            ? Growth.GetCharacterSuperStatUpCost(grade, Level, expected)
            : Growth.GetCharacterStatUpCost(grade, Level, expected);
        return new(price, price > 0, expected >= Last);
    }

    /// <summary>Helpers for super boosts are made for nothing else, so nobody is asked about them.</summary>
    public void Grow(IReadOnlyList<ReuseCharacterSlotData> helpers, int price) =>
        GrowthSteps.ConfirmRare(
            isSuper ? [] : helpers.Select(static helper => helper.CharacterData!.CharacterBase!.DefaultGrade),
            () => GrowthSteps.Afford(Room.UserStatusMapper, price, () => Send(helpers, price), Page.Free),
            Page.Free
        );

    protected override void Disabled() => VariableFrameController.Current?.OverrideFrameRate(false);

    void Send(IReadOnlyList<ReuseCharacterSlotData> helpers, int price)
    {
        int star = Star.UserCharacter.CharacterInvenId;
        int note = Star.GetNote();
        if (!isSuper)
        {
            new WebRequest2()
                .statUpCharacter(star, NumbersOf(helpers), price)
                .Ask(hasGrown =>
                {
                    if (hasGrown)
                        Finish(true);
                    else
                        Page.Free();
                });
            return;
        }
        new WebRequest2()
            .superStatUpCharacter(star, helpers[0].InvenId)
            .LoadingRequest(
                reply =>
                {
                    if (
                        WebResponseProcessor.FindResult<SuperStatUpCharacterResponse>(
                            WebProtocol.superStatUpCharacter,
                            reply
                        ) is
                        { } result
                    )
                        Finish(result.Status);
                    else
                        Page.Free();
                },
                Page.Free
            );

        void Finish(bool works)
        {
            Page.TellCount();
            if (Page.Alive)
                Page.Run(Celebrate(note, works));
        }
    }

    IEnumerator<object?> Celebrate(int noteBefore, bool works)
    {
        try
        {
            if (isSuper)
                using (InputLock.Take(Page))
                    yield return Dare(works);
            Page.Refresh();
            if (works)
            {
                VL2AudioPlayer.Play(eSoundList.SFX_Training_Effect);
                Page.NestedTrack.Show(StarStatUpResultPopup.Create(Star, Star.GetNote() - noteBefore));
            }
            else
            {
                WebRequest2.Front.ShowToast("SUPERENHANCE_FAILED_MESSAGE".UiLocalize());
                yield return Wait.Seconds(FailureSeconds);
            }
            if (Level < Last && Page.HasHelpers)
                yield break;
            yield return Wait.Until(() => !Page.NestedTrack.Running);
            Page.Close();
        }
        finally
        {
            Page.Free();
        }
    }

    IEnumerator<object?> Dare(bool works)
    {
        VL2AudioPlayer.Play(works ? eSoundList.SFX_Super_StatUp_Success : eSoundList.SFX_Super_StatUP_Fail);
        yield return clips.Play(works ? Works : Fails);
        if (!works)
            Page.PlayFigure(StarRoomSceneStarUpgradePage.FailClip);
    }

    void Preview(int helpers)
    {
        levelAfter.Text = (Level + helpers).ToString(Format);
        var row = Star.CharacterBase!;
        Notes.Show(Star, Star.GetNote() + helpers * (isSuper ? row.NoteSuperStatUpValue : row.NoteStatUpValue));
    }
}
