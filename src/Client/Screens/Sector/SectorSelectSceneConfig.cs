/*
 * Connects the region map to the player's account. Build creates the map, OnStart fills it with
 * the region table, and OnChangeSectorCount adds member numbers whenever the listener reports
 * them. A choice on the map reaches OnClickSelectRegion, which rejects it with a toast, offers the
 * way back to the story, or leads through a confirmation to MoveTo. A move ends in
 * ShowWelcomePopup, after either a request or the nickname popup, and from there the story or the
 * lobby opens. Build has to run before OnStart, because both use galaxyComp.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>Shows the regions on a map, and lets the player move to one of them.</summary>
public sealed class SectorSelectSceneConfig : SceneVL2Config
{
    ZQ2_GalaxyCreator2 galaxyComp = null!;

    /// <summary>
    /// The cast requires the init data that SectorSelectSceneLoadingBlock makes; another type would
    /// throw here.
    /// </summary>
    SectorSelectSceneInitData Data => (SectorSelectSceneInitData)SceneVL2!.InitData!;
    IUserSectorMapper Members => Data.Player.SectorManager;
    IUserStatusMapper Account => Data.Player.User;

    /// <summary>Shows the regions without waiting for the number of their members, which is requested here.</summary>
    public override void OnStart()
    {
        base.OnStart();
        // Registered before the request below is sent, so that its result can't arrive while
        // nobody listens.
        Members.SetSectorCountChangeListener(OnChangeSectorCount);
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_StoryMode, VL2MusicChannelType.OutgameBgm1);
        galaxyComp.SetSectorInfo([
            .. Data.Tables.SectorInfoLoader.GetSectorInfoList().Select(static region => new SectorInfoSet(region)),
        ]);
        new WebRequest2().getRegionCountList().LoadingRequest();
    }

    public override void OnClose()
    {
        // Has to name the same method as in OnStart, or later changes would still reach the map of
        // a closed scene.
        Members.RemoveSectorCountChangeListener(OnChangeSectorCount);
        base.OnClose();
    }

    /// <summary>Goes back one step at a time. Players can't leave the scene before they live in a region.</summary>
    public override bool OnPressedBackButton()
    {
        // Leaving needs all three conditions: no open popup, a region ID of at least 1, and no
        // selected region on the map. Otherwise the popup takes the key first, then the map. The
        // caution is reached only when neither has a step left, which means that the account has
        // no region yet.
        bool canLeave = !ScenePopupTrack.Running && Account.Asset.RegionId >= 1 && !galaxyComp.CanGoBack;
        if (canLeave)
            return base.OnPressedBackButton();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn_Back);
        if (ScenePopupTrack.Running)
            ScenePopupTrack.OnBack();
        else if (!galaxyComp.DoBack())
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("AREA_NO_SELECTED_CAUTION"));
        return true;
    }

    /// <summary>
    /// The limit is checked first, so a full region or an ID outside the map gives the toast even
    /// to players who already have a region. For them, confirming another region only leaves the
    /// scene, and the clicked ID is dropped.
    /// </summary>
    public void OnClickSelectRegion(int regionId)
    {
        if (galaxyComp.IsLimitedArea(regionId))
            Toast.Instance.ShowMiddleToast("AREA_IMPOSSIBLE_SELECT_MSG".UiLocalize());
        else if (Account.Asset.RegionId >= 1)
            Confirm("AERA_ALREADY_SELECTED", BackToStoryPlayerScene);
        else
            Confirm("AREA_SELECT_MSG", () => MoveTo(regionId), GetRegionName(regionId));
    }

    protected override void Build()
    {
        galaxyComp = new() { SelectClicked = OnClickSelectRegion };
        Object.With(new NightSky(), galaxyComp, new TopFrameComponent("SCENE_SECTOR"));
    }

    /// <summary>Shows the new numbers of members, and goes back one step on the map.</summary>
    void OnChangeSectorCount()
    {
        galaxyComp.SetSectorMemberCount(
            Members.GetSectorMemberCountList(),
            Members.GetTotalCount(),
            Data.RegionUnlimitCount,
            Data.RegionLimitRate
        );
        // The result is ignored: on the whole map, DoBack returns false and changes nothing.
        galaxyComp.DoBack();
    }

    /// <summary>
    /// Fills the values into the text and runs the action only on the OK answer. Any other answer
    /// leaves the region and the scene unchanged.
    /// </summary>
    void Confirm(string key, Action accepted, params object[] values)
    {
        var texts = StringAccessor.Popup.GetPopupString(key);
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                texts.Title,
                texts.Text.Fill(values),
                texts.PositiveButtonText,
                texts.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        accepted();
                }
            )
        );
    }

    /// <summary>Moves the player to a region. Players without a name choose one at the same time.</summary>
    void MoveTo(int regionId)
    {
        // Without a name, no region request is sent here. The popup receives the region ID
        // instead, and its callback goes straight to the welcome message.
        if (!Account.IsNickNameEmpty)
            RequestSelectSector(regionId);
        else
            ScenePopupTrack.Show(
                NickNamePopup.Create(
                    new()
                    {
                        SelectRegionId = regionId,
                        ShowCloseButton = true,
                        OnSetNickNameComplete = _ =>
                        {
                            FA.LogScreen("NicknameComplete");
                            ShowWelcomePopup();
                        },
                    }
                )
            );
    }

    /// <summary>
    /// The assets are requested along with the move because ShowWelcomePopup reads the region from
    /// Account.Asset, not from this parameter. If the reply is false, no welcome appears and the
    /// player stays on the map.
    /// </summary>
    void RequestSelectSector(int regionId) =>
        new WebRequest2()
            .setRegion(regionId)
            .getGameAsset()
            .getGameAssetCash()
            .SendWithReply(
                this,
                hasMoved =>
                {
                    if (hasMoved)
                        ShowWelcomePopup();
                }
            );

    void ShowWelcomePopup()
    {
        var texts = StringAccessor.Popup.GetPopupString("AREA_WELCOME_MSG");
        string text = texts.Text.Fill(Account.Asset.NickName, GetRegionName(Account.Asset.RegionId));
        WebRequest2.UI.ShowMessage(
            texts.Title,
            text,
            texts.PositiveButtonText,
            () =>
            {
                // The answer may come after this scene has ended, and then it must not open
                // another one.
                if (IsAlive)
                    BackToStoryPlayerScene();
            }
        );
    }

    /// <summary>Continues the story that has led to this scene, or opens the lobby if there is none.</summary>
    void BackToStoryPlayerScene()
    {
        // Matches only if both the player instance and its quest data exist. If m_Scene is null,
        // neither branch opens anything.
        if (ScenarioPlayer.Inst is { MainQuestData: { } quest })
            m_Scene?.OpenScene(
                GameDefine.ENUM_SCENE_STORY_PLAYER,
                [new StoryPlayerSceneParam { MainQuestEpisodeId = quest.MainQuestBase.MainQuestID }]
            );
        else
            m_Scene?.OpenScene(GameDefine.ENUM_SCENE_MAIN);
    }

    string GetRegionName(int regionId) => Data.Tables.SectorInfoLoader.GetSectorInfoBase(regionId).SectorName;
}
