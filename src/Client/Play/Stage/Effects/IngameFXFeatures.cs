using Velmora.Data;

namespace Velmora;

/// <summary>Shows an effect for every missed note.</summary>
public sealed class IngameMissFXFeature(VLProgram program) : FXFeature<IngameMissFX>(program)
{
    public override void OnJudgement(VLScorePlayer scorePlayer, VLScoreEvent scoreEvent)
    {
        if (scoreEvent.Judgement == VLDefine.ENUM_JUDGEMENT_BREAK)
            fx?.PlayMiss();
    }
}

/// <summary>Shows a text when the play reaches a better grade.</summary>
public sealed class IngameRankupFXFeature(VLProgram program) : FXFeature<IngameRankupFX>(program)
{
    public override void OnGradeChange(ClassType grade)
    {
        if (!IsContest && program.StageMode != StageModeType.Adventure)
            fx?.PlayAnimation();
    }
}

/// <summary>Shows a new grade as a badge beside the score.</summary>
public sealed class IngameFGRankFXFeature(VLProgram program) : FXFeature<IngameFGRankFX>(program)
{
    public override void OnGradeChange(ClassType grade)
    {
        if (!IsContest && program.StageMode != StageModeType.Adventure)
            fx?.PlayAnimation(grade);
    }
}

/// <summary>
/// Shows a text once when the player has a new best score: immediately when it exceeds the old one, or at the last note
/// if there was none.
/// </summary>
public sealed class IngameHighscoreFXFeature(VLProgram program) : FXFeature<IngameHighscoreFX>(program)
{
    bool alreadyPlayed;

    public override void OnScoreChange(int newScore)
    {
        if (program.m_BestScore != 0 && newScore > program.m_BestScore)
            Play();
    }

    public override void OnFinalNoteJudged(bool allCombo)
    {
        if (program.m_BestScore == 0)
            Play();
    }

    void Play()
    {
        if (alreadyPlayed || program.StageMode is StageModeType.GhostPvp or StageModeType.Adventure)
            return;
        alreadyPlayed = true;
        fx?.PlayAnimation();
    }
}

/// <summary>Makes the audience livelier as the grade rises.</summary>
public sealed class IngameAudienceFXFeature(VLProgram program) : FXFeature<IngameAudienceFX>(program)
{
    public override void OnGradeChange(ClassType grade) => fx?.UpdateFXGrade(grade);
}

/// <summary>Shows the golden backdrop from grade A on.</summary>
public sealed class IngameBackgroundFXFeature(VLProgram program) : FXFeature<IngameBackgroundFX>(program)
{
    public override void OnGradeChange(ClassType grade)
    {
        if (grade == ClassType.ClassA)
            fx?.ChangeTexture(1);
    }
}

/// <summary>Shows a banner at the end of a song in which no note was missed.</summary>
public sealed class IngameAllComboFXFeature(VLProgram program) : FXFeature<IngameAllComboFX>(program)
{
    public override void OnFinalNoteJudged(bool allCombo)
    {
        if (allCombo)
            fx?.PlayAnimation();
    }
}

/// <summary>Shows lightning over the stage at grade A, or halfway through the song in a contest.</summary>
public sealed class IngameBlackScreenFXFeature(VLProgram program) : FXFeature<IngameBlackScreenFX>(program)
{
    bool halfTimeFXActivated;

    public override void OnGradeChange(ClassType grade)
    {
        if (grade == ClassType.ClassA && !IsContest)
            Flash();
    }

    public override void OnJudgement(VLScorePlayer scorePlayer, VLScoreEvent scoreEvent)
    {
        if (halfTimeFXActivated || !IsContest || scorePlayer.CurTick <= scorePlayer.Score.EndTick / 2)
            return;
        halfTimeFXActivated = true;
        Flash();
    }

    void Flash()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Challenge_2);
        fx?.DoFX(true);
    }
}
