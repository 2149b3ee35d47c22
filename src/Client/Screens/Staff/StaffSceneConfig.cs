using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Controls the lesson screen: switches between the plan and the list of teachers for a day.</summary>
public sealed class StaffSceneConfig : SceneVL2BindConfig
{
    public enum Staff_Page
    {
        Total,
        List,
    }

    public StaffPopupTotalPage CharacterPage { get; } = new();
    public StaffPopupListPage ListPage { get; } = new();

    public StaffSceneInitData InitData => (StaffSceneInitData)SceneVL2!.InitData!;

    public override void OnStart()
    {
        base.OnStart();
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Management, VL2MusicChannelType.OutgameBgm1);
        if (InitData.Star == null)
            return;
        BindChildren();
        OnPressedBackButtonEvent += () => ListPage.IsActivated ? ListPage.OnBack() : CharacterPage.OnBack();
        InitData.Plan.RemoveUnavailable(InitData.UserStaffMapper);
        CharacterPage.Show();
    }

    /// <summary>Returns to the lobby if the player has no star for the lessons.</summary>
    public override void OnFadeOutComplete()
    {
        if (InitData.Star == null)
            WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_MAIN);
    }

    public void OpenPage(Staff_Page page)
    {
        if (page == Staff_Page.List)
        {
            CharacterPage.Hide();
            ListPage.Show();
        }
        else
        {
            ListPage.Hide();
            CharacterPage.Show();
        }
    }

    /// <summary>Shows the teachers who are available for a day.</summary>
    public void ShowListPage(StaffPopupTotalPage.DayOfWeek day)
    {
        ListPage.Day = day;
        OpenPage(Staff_Page.List);
    }

    /// <summary>Returns to the plan.</summary>
    /// <param name="teacher">The teacher to add to the plan, or null if the player has selected none.</param>
    public void ShowTotalPage(StaffData? teacher, StaffPopupTotalPage.DayOfWeek day)
    {
        OpenPage(Staff_Page.Total);
        if (teacher != null)
            CharacterPage.AddStaffSlot(teacher, day);
    }

    /// <summary>Opens the popup for selling teachers. Those who are sold are also removed from the plan.</summary>
    public void OnClickSell() =>
        ScenePopupTrack.Show(
            StaffSellPopup.Create(() =>
            {
                if (!IsAlive)
                    return;
                InitData.Plan.RemoveUnavailable(InitData.UserStaffMapper);
                ListPage.UpdateStaffSlotList();
            })
        );

    protected override void Build()
    {
        var dusk = new Shape(0, 0, new Gradient(90, (0.2f, Theme.Rgb(0x1a0a45, 0)), (0.6f, Theme.Rgb(0x1a0a45, 0x99))));
        dusk.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        Object.With(new NightSky(), SceneBackground("Scene/room"), dusk, CharacterPage, ListPage);
        CharacterPage.Object.Active = ListPage.Object.Active = false;
    }
}
