using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A play with its real field and keys, at 120 beats a minute. Charts are written as for <see cref="TestPlay"/>.</summary>
sealed class RealPlay
{
    readonly TestScore score = new();

    public RealPlay()
    {
        VLHostRenderer.CreateRenderer();
        VLHostRenderer.PreplayAll();
        Renderer = VLHostRenderer.GetInstance()!;
        Renderer.m_InGameHostScene = Scene;
        score.Song.Position = () => (Player!.CurMsTime - ScoreSound.HeardAfterMs) / 1000f;
        Player = new(score, Config, Renderer, new() { m_JudgementList = TestPlay.Windows }, new VLInputBase(0, 6), new VLInputBase(1, 4)) { m_JudgementList = TestPlay.Windows };
        var keys = new PlayKeys { Player = Player, Areas = Renderer.m_TouchUnit };
        keys.Object.Parent = Renderer.Object;
    }

    public GameHost Host => GameHost.Current!;
    public VLHostRenderer Renderer { get; }
    public TestPlayScene Scene { get; } = new();
    public TestPlayConfig Config { get; } = new();
    public VLScorePlayer Player { get; }
    public double FramesASecond { get; set; } = 60;

    public RealPlay Open(string notes, int lines)
    {
        Player.Open(new() { Name = "test", Score = TestPlay.ChartOf(notes, lines) });
        Renderer.PlayIntroSequence();
        for (int i = 0; i < 15; i++) Host.Step(0.1); // the gear unfolds and turns to its lanes
        return this;
    }

    public void Play()
    {
        Renderer.OnStartSong();
        Player.Play(0);
    }

    public void Step()
    {
        Host.Step(1 / FramesASecond);
        Player.Update(mainLoop: true);
    }

    public void To(double ms)
    {
        while (Player.CurMsTime < ms) Step();
    }

    /// <summary>Presses keys in the frame that comes next after this time.</summary>
    public void PressAt(double ms, params Key[] keys)
    {
        To(ms - 1000 / FramesASecond);
        foreach (var key in keys) Keys.Press(key);
        Step();
    }

    public void Release(params Key[] keys)
    {
        foreach (var key in keys) Keys.Release(key);
    }
}

/// <summary>Remembers what it was told of judgements.</summary>
class TestPlayScene : IIngameScene
{
    public List<int> Judged { get; } = [];
    public eInGameMode Mode { get; set; } = eInGameMode.Quick;

    public void PlayJudgementAndCombo(int judgement, uint combo, int comboMultiple, int gold) => Judged.Add(judgement);
    public eInGameMode GetInGameMode() => Mode;
    public float GetNoteSpeed() => 1;
    public float GetGearOuterLineTransparency() => 0.5f;
    public Action GetOnIntroAnimationEndCallBack() => static () => { };
    public void InitScoreData(int[] scorePointArr, int scoreMax) { }
    public void SetBestScore(int bestScore) { }
    public void SetHP(int HP, int HPMax) { }
    public void SetScore(int score) { }
    public void SetRivalScoreMax(int scoreRivalMax) { }
    public void OnVibrate(VibrateReason reason) { }
    public void OnHapticFeedback(HapticType type) { }
    public void SetPerformance(int characterIdxInDeck, int nowNumber) { }
    public void SetSyncData(long syncTime) { }
    public void ExecuteCalibration(int index) { }
    public void ExecuteTutorial(int trackIdx, int attr) { }
    public void PlayTutorialAnimation(int lr, Vector2 basePos, int noteType) { }
    public void SetBoosterGauge(float chargeValue, float boostValue, float valueMax) { }
    public void OnScoreBonus(string bonusScoreText) { }
    public void OnPerformanceUp(bool IsOn) { }
    public void OnJudgementBoost(bool IsOn) { }
    public void EnableLeaderSkillGauge(bool isEnable) { }
}
