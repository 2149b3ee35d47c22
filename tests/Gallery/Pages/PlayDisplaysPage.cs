using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>Score, HP, judgement and combo as they stand in the middle of a song.</summary>
sealed class PlayDisplaysPage : Page
{
    const int Full = 715_000;

    readonly UIInGame_Score score = new();
    readonly UIInGame_HP hp = new();
    readonly UIInGame_Judgement2 judgement = new() { m_IsActive = true };

    protected override void Build() => Object.With(score, hp, judgement);

    protected override void Started()
    {
        score.SetBestScore((int)(0.86f * Full));
        score.InitializeScoreData([(int)(0.3f * Full), (int)(0.45f * Full), (int)(0.62f * Full), (int)(0.8f * Full), (int)(0.93f * Full)], Full);
        score.SetScore(486_250);
        score.SetColor_ByScoreBonus("+1,240");
        hp.SetHP(1_240, 1_240);
        hp.SetHP(1_180, 1_240);
        judgement.SetJudgement(VLDefine.ENUM_JUDGEMENT_AWESOMEPERFECT, 2);
        judgement.SetCombo(VLDefine.ENUM_JUDGEMENT_AWESOMEPERFECT, 128);
    }
}
