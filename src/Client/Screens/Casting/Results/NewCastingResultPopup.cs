using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Presents new stars: after a film, they appear on a stage one by one. Three or more stars are then shown together.
/// </summary>
[LoadingBlockDefinition(typeof(NewCastingResultPopupLoadingBlock))]
public sealed partial class NewCastingResultPopup : DataPopup
{
    /// <summary>
    /// Stars of this grade say something when they appear, and are shown even if the player skips all.
    /// </summary>
    const int BestGrade = 5;

    /// <summary>Up to this number of stars, there is no overview of all of them at the end.</summary>
    const int MaxWithoutOverview = 2;
    const double MinStaySeconds = 0.5;
    const double ExtraStaySeconds = 1.5;
    const double FilmFadeSeconds = 0.35;
    const double StarFadeSeconds = 0.15;

    bool isSkipped;
    bool skipsAll;
    bool isFilmOver;

    /// <summary>Whether all stars have been presented.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The star on the stage, or the latest one after the presentation. Null during the film.</summary>
    public CharacterData? ShownStar { get; private set; }

    NewCastingResultPopupParam Param => ((NewCastingResultPopupInitData)InitData!).Param;
    IReadOnlyList<CharacterData> Stars => Param.CharInvenIdList;

    /// <summary>Handles a click on the screen: skips the film, the current animation or the star's comment.</summary>
    public void OnClickSkip() => isSkipped = true;

    /// <summary>Skips all remaining stars, except those of the highest grade.</summary>
    public void OnClickAllSkip()
    {
        skipsAll = true;
        isSkipped = true;
    }

    /// <summary>
    /// Handles the back key. During the presentation, it skips like a click; in the overview of all stars, it confirms
    /// the result.
    /// </summary>
    public override bool OnBack()
    {
        if (NestedTrack.Running)
            return base.OnBack();
        if (!IsOver)
        {
            OnClickSkip();
            return true;
        }
        if (!castingResult.Object.Active)
            return base.OnBack();
        castingResult.OnClickComplete();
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
        if (Param.IsCombination)
            film.Object.Active = false;
        else
            yield return ShowFilm();
        yield return loadingImages;
        if (film.Object.Active)
            film.FadeTo(0, FilmFadeSeconds).Ended += _ => CloseFilm();
        for (int i = 0; i < Stars.Count; i++)
            if (!skipsAll || Stars[i].UserCharacter.Grade >= BestGrade)
                yield return ShowStar(i);
        ShowEnd();
    }

    /// <summary>
    /// Plays the film, which depends on the highest grade. Ends at once if the film can't be played. The film stays
    /// visible, because it then fades out in front of the first star.
    /// </summary>
    IEnumerator<object?> ShowFilm()
    {
        int bestGrade = Stars.Max(static star => star.UserCharacter.Grade);
        string fileName = bestGrade is 4 or 5 ? $"CastingResult_{bestGrade}" : "CastingResult_123";
        video.SetVideoClip($"Video/{fileName}.mp4");
        video.LoopEndPointReachedEvent.Add(() => isFilmOver = true);
        video.Open();
        VL2AudioPlayer.Play(eSoundList.SFX_Casting_Effect);
        yield return Wait.Until(() => isFilmOver || isSkipped);
        isSkipped = false;
    }

    void CloseFilm()
    {
        video.Close();
        film.Object.Active = false;
    }

    /// <summary>
    /// Presents one star, and holds the scene for a moment before the next one or the overview replaces her. A click
    /// skips that.
    /// </summary>
    IEnumerator<object?> ShowStar(int index)
    {
        var star = Stars[index];
        if (ShownStar != null)
            FadeInNextStage();
        ShownStar = star;
        stagePage.Object.Active = true;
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

    /// <summary>Fades in the stage for the next star, in front of the current one.</summary>
    void FadeInNextStage()
    {
        (stage, nextStage) = (nextStage, stage);
        stage.Object.Index = 1;
        stage.Object.Active = true;
        stage.Alpha = 0;
        stage.FadeTo(1, StarFadeSeconds).Ended += _ => nextStage.Object.Active = false;
    }

    /// <summary>Shows the figure of the star and her comment, and waits for a click.</summary>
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

    /// <summary>Plays a clip and waits for its end. A click skips to it.</summary>
    IEnumerator<object?> Play(Clip clip)
    {
        clips.Add(clip);
        var play = clips.Play(clip.Name);
        yield return Wait.Until(() => play.IsDone || isSkipped);
        if (!play.IsDone)
            clips.SnapToEnd();
    }

    /// <summary>Returns a random comment of a star, or an empty string if she has none.</summary>
    string GetRandomComment(NewCharacterBase star)
    {
        var texts = InitData!.Tables.CharacterManager.GetCharacterScenario(star.Id)?.DeckDescriptions ?? [];
        string[] comments = [.. texts.Where(static text => text != "")];
        return comments.Length == 0 ? "" : comments[GameRandom.NextInt(comments.Length)].UnescapeNewLines();
    }

    /// <summary>Shows the overview of all stars, or the buttons for one or two stars.</summary>
    void ShowEnd()
    {
        IsOver = true;
        skipButtons.Object.Active = counter.Object.Active = false;
        if (Stars.Count > MaxWithoutOverview)
        {
            castingResult.Alpha = 0;
            castingResult.ShowResultForTen(
                Stars,
                Param.NewStars,
                () =>
                {
                    Param.SceneConfig?.PostAllCasting();
                    Close();
                }
            );
            castingResult.FadeTo(1, 0.25).Ended += _ => stagePage.Object.Active = false;
            return;
        }
        bool isSingle = Stars.Count == 1;
        detailButton.Object.Active = isSingle;
        if (Param.CurrentGachaData is { } casting)
            againButton.UpdateUI(casting);
        bool canRepeat = Param is { IsCastingChain: true, CurrentGachaData: not null } && ScenarioPlayer.Inst == null;
        againButton.Object.Active = isSingle && canRepeat;
        endButtons.PopIn();
    }

    /// <summary>Opens the details of the star. This popup closes together with them.</summary>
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

    /// <summary>
    /// Repeats the casting after this popup has closed. Otherwise the popups of the new casting would be closed with
    /// it.
    /// </summary>
    void OnClickCastingAgain()
    {
        if (Param is { CurrentGachaData: { } casting, ActionCastingAgain: { } cast })
            AfterClosed += (_, _) => cast(casting, 1, false);
        Close();
    }
}
