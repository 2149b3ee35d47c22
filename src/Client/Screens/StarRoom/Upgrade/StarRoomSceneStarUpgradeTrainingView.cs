using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Practice: a star learns from her helpers, level by level.</summary>
sealed class StarRoomSceneStarUpgradeTrainingView : GrowthCard, IGrowthView
{
    /// <summary>The last of it is seen for a moment.</summary>
    const double RestSeconds = 0.3;

    readonly Label levelBefore = Number(Was);
    readonly Label levelAfter = Number(Becomes);
    readonly Label levelLast = Text("", 32, Theme.SoftInk);
    readonly Label gained = Text("", Theme.Text.Tab, Becomes);
    readonly Label remaining = Small("");
    readonly ExpBars exp = new(Inner);
    int expected;

    /// <summary>She is just seen to learn: nobody is ticked any more, but her gauge still runs.</summary>
    bool isLearning;

    public StarRoomSceneStarUpgradeTrainingView(StarRoomSceneStarUpgradePage page)
        : base(page) =>
        Furnish(
            "STAR_LEVEL".UiLocalize(),
            Change(levelBefore, levelAfter, levelLast),
            Column(
                20,
                exp,
                Row(0, Row(10, new Icon("star", Theme.Buttons.Icon, Becomes), gained), remaining).Spread(Inner)
            )
        );

    public int Limit => 10;
    public string Verb => "STARROOM_PRACTISE".UiLocalize();

    IUserCharacter Now => Star.UserCharacter;
    int Last => Growth.GetMaxLevel(Now.Grade);

    public void Show()
    {
        expected = 0;
        levelBefore.Text = LevelText.Number(Now.Level, Star.IsMaxLevel());
        foreach (var gauge in (ReadOnlySpan<Guage>)[exp.Expected, exp.Current])
            gauge.OnStart(Now.Exp, Growth.GetMaxExp(Last - 1), Now.Level, Last, CrossLevels, Guage.AniSpeed.Normal);
        exp.Expected.Object.Active = true;
        Preview();
    }

    public GrowthOffer OnCheckCharacter(IReadOnlyList<ReuseCharacterSlotData> helpers)
    {
        if (isLearning)
            return default;
        int sum = helpers.Sum(helper =>
            Growth.ExpFor(
                Star.CharacterBase!,
                helper.CharacterData!.CharacterBase!,
                helper.CharacterData.UserCharacter.Grade,
                helper.CharacterData.GetLevel()
            )
        );
        if (sum != expected)
            exp.Expected.AddExp(sum - expected);
        expected = sum;
        Preview();
        int price = Growth.PracticePrice(
            Now.Grade,
            helpers.Select(static helper => helper.CharacterData!.UserCharacter.Grade)
        );
        return new(price, price > 0, Room.UserCharacterMapper.PreviewIsMaxLevel(Star, sum));
    }

    public void Grow(IReadOnlyList<ReuseCharacterSlotData> helpers, int price)
    {
        GrowthSteps.ConfirmRare(
            helpers.Select(static helper => helper.CharacterData!.UserCharacter.Grade),
            () => GrowthSteps.Afford(Room.UserStatusMapper, price, Send, Page.Free),
            Page.Free
        );

        void Send()
        {
            if (Now.Level >= Last)
            {
                GrowthSteps.Refuse("TRANING_ALERT_MAXEXP", Page.Free);
                return;
            }
            var (level, note, sum) = (Now.Level, Star.GetNote(), expected);
            new WebRequest2()
                .levelUpCharacter(Now.CharacterInvenId, NumbersOf(helpers), price)
                .LoadingRequest(
                    _ =>
                    {
                        Page.TellCount();
                        if (Page.Alive)
                            Page.Run(Learn(level, note, sum));
                    },
                    Page.Free
                );
        }
    }

    /// <summary>Where she would get. Her gauge is seen as long as the level is still hers.</summary>
    void Preview()
    {
        var (level, rest) = Growth.AddStarExp(Now.Grade, Now.Level, Now.Exp, expected);
        bool isLast = level >= Last;
        (levelAfter.Text, levelLast.Text) = (LevelText.Number(level, isLast), isLast ? "" : $"/ {Last}");
        gained.Text = "STARROOM_EXP_GAIN".UiLocalize($"{expected:N0}");
        remaining.Text = isLast ? "" : "STR_EXP_TO_NEXT_LEVEL".UiLocalize($"{Growth.GetMaxExp(level) - rest:N0}");
        exp.Current.Object.Active = level == Now.Level;
        Notes.Show(Star, Star.GetNoteAt(level));
    }

    /// <summary>She has learned already; now the player sees it.</summary>
    IEnumerator<object?> Learn(int levelBefore, int noteBefore, int sum)
    {
        try
        {
            isLearning = true;
            Page.SendSparks();
            Page.ListHelpers();
            using (InputLock.Take(Page))
                yield return Charge(sum);
            isLearning = false;
            if (Now.Level < Last)
                Page.Refresh();
            if (Now.Level == levelBefore)
                VL2AudioPlayer.Play(eSoundList.SFX_Training_Effect);
            else
                Page.NestedTrack.Show(StarTrainingResultPopup.Create(Star, Star.GetNote() - noteBefore));
            SongUnlockPopup.ShowNew(Page.NestedTrack);
            if (Now.Level < Last)
                yield break;
            yield return Wait.Until(() => !Page.NestedTrack.Running);
            Page.Close();
        }
        finally
        {
            isLearning = false;
            Page.Free();
        }
    }

    IEnumerator<object?> Charge(int sum)
    {
        bool isFull = false;
        exp.Expected.Object.Active = false;
        exp.Current.Object.Active = true;
        exp.Current.SetEndAniGaugeEvent(() => isFull = true);
        VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Star_Exp_Charge, VL2MusicChannelType.OutgameBgm2);
        try
        {
            exp.Current.AddExp(sum);
            yield return Wait.Until(() => isFull);
        }
        finally
        {
            VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
            exp.Current.SetEndAniGaugeEvent(null);
        }
        yield return Wait.RealSeconds(RestSeconds);
    }

    int CrossLevels(int level, ref float rest, ref float needed) =>
        Growth.CrossLevels(Now.Grade, level, ref rest, ref needed);
}
