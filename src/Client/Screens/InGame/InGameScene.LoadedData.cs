using Velmora.Data;

namespace Velmora;

public enum INGAME_LOADING_STATE
{
    None,
    Restart,
    Loading,
    Done,
    Error,
}

// Defines the state of a play.
partial class InGameScene
{
    /// <summary>
    /// The state of one play. Records and missions read the result from it, even after the scene has closed.
    /// </summary>
    public sealed class LoadedData(InGameSceneInitData stage, InGameData data, InGameSceneConfig config) : IPlayedStage
    {
        /// <summary>How many touches on the lanes are read at once.</summary>
        const int MaxTouches = 6;

        /// <summary>How many touches are read at once for flicks and vibratos.</summary>
        const int MaxSubTouches = 4;

        public InGameData m_InGameData => data;
        public InGameSceneConfig m_SceneConfig => config;
        public IVLConfig m_Config => config.m_Config;
        public IVLRenderer m_Renderer => config.m_Renderer;
        public VLProgram m_Program { get; } = new();
        public VLInputBase m_Input { get; } = new(touchInputIndex: 0, MaxTouches);
        public VLInputBase m_InputSub { get; } = new(touchInputIndex: 1, MaxSubTouches);
        public VLScorePlayer m_ScorePlayer { get; set; } = null!;
        public uint m_StartTick { get; set; }
        public INGAME_LOADING_STATE m_LoadingState { get; set; }

        /// <summary>The popup in front of the play, or null.</summary>
        public InGameScenePopup? InGamePopup { get; set; }

        /// <summary>The intro movie, or null when it is not playing.</summary>
        public IMovieController2? introMovie { get; set; }

        /// <summary>Whether the server has started the live duel.</summary>
        public bool networkStartGame { get; set; }

        public StageModeType StageMode => data.StageMode;
        public ICommonStageBase CurrentStage => stage.CurrentStage;
        public IReadOnlyList<DeckListItem?> Deck => stage.Deck;
        public int LeaderIndex => stage.LeaderIndex;
        public bool IsGameOver => data.IsGameOver;
        public bool IsPvpRevenge => data.IsPvpRevenge;
        public bool IsAutoPlay => data.isAutoPlay;
        public bool IsContinuePlay => data.IsContinuePlay;
        public bool IsHighScore
        {
            get => data.IsHighScore;
            set => data.IsHighScore = value;
        }

        public uint AwesomePerfectCount => m_ScorePlayer.m_AwesomePerfectCount;
        public uint AwesomeCount => m_ScorePlayer.m_AwesomeCount;
        public uint GoodCount => m_ScorePlayer.m_GoodCount;
        public uint BreakCount => m_ScorePlayer.m_BreakCount;
        public uint MaxCombo => m_ScorePlayer.m_MaxCombo;
        public uint NormalNoteCount => m_ScorePlayer.m_NormalNoteCount;
        public uint LongNoteCount => m_ScorePlayer.m_LongNoteCount;
        public uint VibratoNoteCount => m_ScorePlayer.m_VibratoNoteCount;
        public uint FlickNoteCount => m_ScorePlayer.m_FlickNoteCount;
        public uint SlideNoteCount => m_ScorePlayer.m_SlideNoteCount;

        public int Score => m_Program.GetScore();
        public int HP => m_Program.GetHP();
        public int HPMax => m_Program.GetHPMax();
        public int LeaderSkillCount => m_Program.GetLeaderSkillCount();
        public int GoldStrike => m_Program.GetGoldStrike();
        public string ScoreLog => m_Program.scoreLog;
    }
}
