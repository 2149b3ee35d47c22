using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Runs the scene with the results of a play without a server. Popups are only recorded, not opened.</summary>
sealed class StageClearFixture : IDisposable
{
    static readonly int[] otherSceneIds =
    [
        GameDefine.ENUM_SCENE_MAIN,
        GameDefine.ENUM_SCENE_INGAME_LOADING,
        GameDefine.ENUM_SCENE_QUICK_PLAY,
        GameDefine.ENUM_SCENE_MAIN_QUEST,
        GameDefine.ENUM_SCENE_ADVENTURE_SELECT,
        GameDefine.ENUM_SCENE_SHOP,
    ];

    readonly PlayerFixture playerFixture = new();

    public StageClearFixture()
    {
        Platform.Sound = new SilentSoundDevice();
        VL2AudioPlayer.Init();
        VL2Util.tableDataManager = PlayerFixture.Tables;
        VL2Util.userDataManager = Player;
        Player.User.SetUserAsset(
            new()
            {
                Level = 1,
                MaxStamina = 98,
                CharacterInvenCount = 100,
            }
        );
        Player.User.SetUserStamina(new() { Stamina = 50, RemainTime = 100 });
        SceneStack.Restart();
        SceneObject.Root.Add<SceneUpdater>();
        SceneManager.Open(
            [new StageClearScene(), .. otherSceneIds.Select(static id => new TestScene(id))],
            GameDefine.ENUM_SCENE_MAIN
        );
        WaitUntilIdle();
    }

    public VL2UserManager Player => playerFixture.Player;
    public HeadlessWebUI UI => playerFixture.UI;
    public IReadOnlyCollection<string> Logged => playerFixture.LogMessages;
    public StageClearSceneConfig Config =>
        (StageClearSceneConfig)((StageClearScene)SceneManager.GetCurrentScene()!).SceneConfig!;

    /// <summary>
    /// The visible page if its button to continue has appeared, or null while its animation is running.
    /// </summary>
    public StageClearScenePageBase? Page =>
        Config
            .Object.FindAllInChildren<StageClearScenePageBase>()
            .Find(static page => page.Object.Get<Widget>()!.Alpha == 1 && FindButton(page) != null);

    /// <summary>Creates the results of a play with four stars in the deck.</summary>
    public static StageClearSceneParam CreateResult(
        StageSubModeType mode,
        int layout,
        bool win = true,
        int exp = 100,
        AutoPlayOption? loop = null,
        IReadOnlyList<Reward>? rewards = null,
        int gold = 0,
        QuickMissionResult? missions = null
    )
    {
        var stage = PlayerFixture.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(15)!;
        DeckListItem[] deck =
        [
            .. Enumerable
                .Range(1, 4)
                .Select(static star => new DeckListItem
                {
                    CharacterData = CharacterDataFactory.Create(
                        new UserCharacter
                        {
                            CharacterId = star,
                            CharacterInvenId = star,
                            Grade = 3,
                            Level = 5,
                        },
                        PlayerFixture.Tables
                    ),
                }),
        ];
        return new()
        {
            MultiTemplateIndex = layout,
            StageKey = InGameFixture.CreateStageKey(mode),
            StageData = new(new UserStage { StageId = 15 }, stage, loop),
            DeckData = deck,
            Win = win,
            JudgmentResult = new(perfectPlus: 300, perfect: 20, good: 5, miss: 2, maxCombo: 200),
            TotalScore = 345_678,
            Class = ClassType.ClassA,
            ChangedUserExp = new(PrevLevel: 1, PrevExp: 0, NewLevel: 1, NewExp: exp, DeltaExp: exp, MaxExp: 1_000),
            ChangedCharacterExp =
            [
                .. deck.Select(static _ => new AddExpToCharacterResult(
                    PrevLevel: 5,
                    PrevExp: 0,
                    NewLevel: 5,
                    NewExp: 20,
                    ExpDelta: 20
                )),
            ],
            Gold = gold,
            RewardList = rewards ?? [new(RewardType.RT_ITEM, 1, 2)],
            autoPlayOptionData = loop,
            UsedAutoPlay = loop != null,
            QuickMissionProcessResult = missions,
        };
    }

    public StageClearFixture Open(StageClearSceneParam play)
    {
        SceneManager.OpenScene(GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR, isUpdateGC: false, play);
        WaitUntil(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR && SceneManager.IsStarted
        );
        return this;
    }

    /// <summary>Presses the button that leaves the page.</summary>
    public void PressContinue() => FindButton(Page!)!.Clicked.Run(Page!);

    public void WaitUntil(Func<bool> condition, double timeout = 30, double step = 0.02)
    {
        for (double passed = 0; !condition(); passed += step)
        {
            Assert.True(passed < timeout, string.Join('\n', Logged.TakeLast(20)));
            GameHost.Current!.Step(step);
        }
    }

    public void WaitUntilIdle() =>
        WaitUntil(static () =>
            SceneManager.IsStarted && !SceneManager.IsChanging && !InternalSceneTransition.IsFadeOut
        );

    public void Dispose()
    {
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        VL2AudioPlayer.Cleanup();
        VL2Util.tableDataManager = null;
        VL2Util.userDataManager = null;
        playerFixture.Dispose();
    }

    static VL2ButtonDirection? FindButton(StageClearScenePageBase page) =>
        page.Object.FindInChildren<VL2ButtonDirection>();

    /// <summary>Updates the scenes in every frame, as the running game does.</summary>
    sealed class SceneUpdater : Component
    {
        protected override void Frame() => SceneManager.Run(SceneManager.RUN_T.Main);

        protected override void LateFrame() => SceneManager.Run(SceneManager.RUN_T.Post);
    }
}
