using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lets each star who has come step on stage: after a film one by one, and many of them at last together.
/// </summary>
[LoadingBlockDefinition(typeof(NewCastingResultPopupLoadingBlock))]
public sealed partial class NewCastingResultPopup : DataPopup
{
    /// <summary>Who has this grade speaks first, and steps forward even when all are skipped.</summary>
    const int BestGrade = 5;
    const int MaxWithoutOverview = 2;
    const double MinStaySeconds = 0.5;
    const double ExtraStaySeconds = 1.5;

    bool isSkipped;
    bool skipsAll;
    bool isFilmOver;

    /// <summary>All have been seen.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Who stands on stage, or stood there last.</summary>
    public CharacterData? ShownStar { get; private set; }

    NewCastingResultPopupParam Param => ((NewCastingResultPopupInitData)InitData!).Param;
    IReadOnlyList<CharacterData> Stars => Param.CharInvenIdList;

    /// <summary>A touch: it ends the film or her words, or hurries the rest.</summary>
    public void OnClickSkip() => isSkipped = true;

    /// <summary>Only the best still step forward.</summary>
    public void OnClickAllSkip() => skipsAll = isSkipped = true;

    /// <summary>The back key is a touch until all have been seen.</summary>
    public override bool OnBack()
    {
        if (IsOver && !NestedTrack.Running && castingResult.Object.Active)
            castingResult.OnClickComplete();
        else if (IsOver || NestedTrack.Running)
            return base.OnBack();
        else
            OnClickSkip();
        return true;
    }

    protected override void OnOpen() => Run(ShowAll());

    protected override void OnClose() => ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");

    IEnumerator<object?> ShowAll()
    {
        var paths = Stars.Select(static star =>
            new CharacterFullImgBase(star.CharacterBase?.SpriteName ?? "", star.CostumeBase).AtlasPath
        );
        var loadingImages = OnDemandTextureLoader.Instance.Preload(paths.Distinct());
        if (!Param.IsCombination)
            yield return ShowFilm();
        yield return loadingImages;
        stagePage.Object.Active = true;
        for (int i = 0; i < Stars.Count; i++)
            if (!skipsAll || Stars[i].UserCharacter.Grade >= BestGrade)
                yield return ShowStar(i);
        ShowEnd();
    }

    /// <summary>What can't be played is over at once.</summary>
    IEnumerator<object?> ShowFilm()
    {
        int bestGrade = Stars.Max(static star => star.UserCharacter.Grade);
        video.SetVideoClip($"Video/CastingResult_{(bestGrade is 4 or 5 ? bestGrade : 123)}.mp4");
        video.LoopEndPointReachedEvent.Add(() => isFilmOver = true);
        video.Open();
        VL2AudioPlayer.Play(eSoundList.SFX_Casting_Effect);
        yield return Wait.Until(() => isFilmOver || isSkipped);
        isSkipped = false;
        video.Close();
        film.Object.Active = false;
    }

    IEnumerator<object?> ShowStar(int index)
    {
        var star = ShownStar = Stars[index];
        counter.Text = $"{index + 1} / {Stars.Count}";
        counter.Object.Active = Stars.Count > 1;
        balloon.Object.Active = false;
        stage.Show(star, Param.NewStars.Contains(star));
        bool isGreat =
            star is { UserCharacter.Grade: BestGrade, CharacterBase.Type: NewCharacterBase.CharacterType.Basic };
        string comment = isGreat ? GetRandomComment(star.CharacterBase!) : "";
        if (comment != "")
            yield return ShowComment(comment);

        VL2AudioPlayer.Play(eSoundList.SFX_Casting_Get);
        var (clip, seconds) = star.UserCharacter.Grade switch
        {
            4 => ("ani_Casting_Star4", 1.2),
            BestGrade when isGreat => ("ani_Casting_Star5", 1.6),
            _ => ("ani_Casting_Star1~3", 0.8),
        };
        yield return Play(stage.CreateArrivalClip(clip, seconds, isFigureVisible: comment != ""));
        yield return Wait.Seconds(MinStaySeconds);
        if (index < Stars.Count - 1 || Stars.Count > MaxWithoutOverview)
        {
            double end = Clock.Time + ExtraStaySeconds;
            yield return Wait.Until(() => isSkipped || Clock.Time >= end);
        }
        isSkipped = false;
    }

    /// <summary>She comes into the light and says something. It stays until a touch leads on.</summary>
    IEnumerator<object?> ShowComment(string comment)
    {
        yield return Play(stage.CreateOpenClip("ani_Casting_Open", 0.6));
        commentLabel.Text = comment;
        balloon.Object.Active = nextArrow.Object.Active = true;
        balloon.Object.Scale = new(0.6f);
        balloon.ScaleTo(1, 0.3, curve: Ease.OutBack);
        isSkipped = false;
        yield return Wait.Until(() => isSkipped);
        isSkipped = false;
        yield return Play(
            new Clip("ani_Casting_Scout_scriptClose", 0.3)
                .Scale(nextArrow, 1, 0)
                .AtEnd(() => nextArrow.Object.Active = false)
        );
    }

    /// <summary>To its end, which a touch brings at once.</summary>
    IEnumerator<object?> Play(Clip clip)
    {
        clips.Add(clip);
        var play = clips.Play(clip.Name);
        yield return Wait.Until(() => play.IsDone || isSkipped);
        if (!play.IsDone)
            clips.SnapToEnd();
    }

    string GetRandomComment(NewCharacterBase star)
    {
        string[] sayings =
        [
            .. (InitData!.Tables.CharacterManager.GetCharacterScenario(star.Id)?.DeckDescriptions ?? []).Where(
                static text => text != ""
            ),
        ];
        return sayings.Length == 0 ? "" : sayings[GameRandom.NextInt(sayings.Length)].UnescapeNewLines();
    }

    void ShowEnd()
    {
        IsOver = true;
        skipButtons.Object.Active = counter.Object.Active = false;
        if (Stars.Count > MaxWithoutOverview)
        {
            stagePage.Object.Active = false;
            castingResult.ShowResultForTen(
                Stars,
                Param.NewStars,
                () =>
                {
                    Param.SceneConfig?.PostAllCasting();
                    Close();
                }
            );
            return;
        }
        bool isSingle = Stars.Count == 1;
        detailButton.Object.Active = isSingle;
        if (Param.CurrentGachaData is { } casting)
            againButton.UpdateUI(casting);
        againButton.Object.Active =
            isSingle && Param is { IsCastingChain: true, CurrentGachaData: not null } && ScenarioPlayer.Inst == null;
        endButtons.Object.Active = true;
    }

    /// <summary>Whoever has read about her has seen her.</summary>
    void OnClickDetailInfo()
    {
        if (ShownStar == null)
            return;
        var popup = StarDetailInfoPopup.CreatePopup(
            new StarDetailInfoPopupParam
            {
                Mode = StarDetailInfoPopup.Mode.CastingResult,
                CharacterData = ShownStar,
                GachaCount = Stars.Count,
            }
        );
        popup.AfterClosed = (_, _) => Close();
        NestedTrack.Show(popup);
    }

    /// <summary>Once this popup is gone: what is asked or told then must not go with it.</summary>
    void OnClickCastingAgain()
    {
        if (Param is { CurrentGachaData: { } casting, ActionCastingAgain: { } cast })
            AfterClosed += (_, _) => cast(casting, 1, false);
        Close();
    }
}
