using Orrik.Host;

namespace Velmora;

/// <summary>Is notified when an object comes to the center of a list.</summary>
public interface ICenteredItemListener
{
    void OnCenter(SceneObject centeredObject);
}

/// <summary>
/// Shows one of several pages. The player changes it by swiping, with a button on each side, or with a dot for each
/// page. The component belongs on the object that contains the pages.
/// </summary>
public class PageScroll : Component, ICenteredItemListener
{
    Centering uiCenterOnChild = null!;

    // Each button has an object for its enabled and one for its disabled state. All of them are optional.
    public SceneObject? activeLeftButtonObj { get; set; }
    public SceneObject? inactiveLeftButtonObj { get; set; }
    public SceneObject? activeRightButtonObj { get; set; }
    public SceneObject? inactiveRightButtonObj { get; set; }

    public SceneObject[] pageObjs { get; set; } = [];
    public SceneObject[] dotObjs { get; set; } = [];

    /// <summary>Marker that is moved to the dot of the current page.</summary>
    public SceneObject? activeDotObj { get; set; }

    /// <summary>
    /// Called with the index of a page when it comes into view, even if it is the current one already. The same change
    /// may be reported twice.
    /// </summary>
    public Action<int>? OnUpdatePageCallback { get; set; }

    public int activePage { get; private set; }
    public int PageCount => pageObjs.Length;

    /// <summary>Scrolls to a page.</summary>
    public void SetPage(int page) => UpdatePage(page, triggeredByButtons: true);

    /// <summary>Shows a page without scrolling to it.</summary>
    public void ForcePage(int page) => uiCenterOnChild.JumpTo(pageObjs[page]);

    public void OnLeftButtonClick() => SetPage(Math.Max(activePage - 1, 0));

    public void OnRightButtonClick() => SetPage(Math.Min(activePage + 1, PageCount - 1));

    public void OnCenter(SceneObject centeredObject)
    {
        int page = Array.IndexOf(pageObjs, centeredObject);
        if (page >= 0)
            UpdatePage(page, triggeredByButtons: false);
    }

    protected override void Created()
    {
        uiCenterOnChild = Object.GetOrAdd<Centering>();
        uiCenterOnChild.ChildCentered.Add(() => OnCenter(uiCenterOnChild.CenteredChild!));
        for (int i = 0; i < dotObjs.Length; i++)
        {
            int page = i;
            dotObjs[i].GetOrAdd<Trigger>().Clicked.Add(() => SetPage(page));
        }
        UpdatePage(0, triggeredByButtons: false);
    }

    void UpdatePage(int page, bool triggeredByButtons)
    {
        if (PageCount == 0)
            return;
        activePage = page;
        Show(activeLeftButtonObj, inactiveLeftButtonObj, page != 0);
        Show(activeRightButtonObj, inactiveRightButtonObj, page + 1 != PageCount);
        if (page < dotObjs.Length)
            activeDotObj?.Position = dotObjs[page].Position;
        if (triggeredByButtons)
            uiCenterOnChild.CenterOn(pageObjs[page]); // Calls OnCenter, which reports the page again.
        OnUpdatePageCallback?.Invoke(page);

        static void Show(SceneObject? enabledObject, SceneObject? disabledObject, bool isEnabled)
        {
            enabledObject?.Active = isEnabled;
            disabledObject?.Active = !isEnabled;
        }
    }
}
