using Orrik.Host;

namespace Velmora;

/// <summary>Hears of the object that has come to the middle of a list.</summary>
public interface ICenteredItemListener
{
    void OnCenter(SceneObject centeredObject);
}

/// <summary>
/// Pages side by side, of which one is in view: by swipe, by buttons to the left and right, or by a dot for each. It
/// stands on the object that holds the pages.
/// </summary>
public class PageScroll : Component, ICenteredItemListener
{
    Centering uiCenterOnChild = null!;

    // Each button in its usable and in its grey form; any of them may be missing.
    public SceneObject? activeLeftButtonObj { get; set; }
    public SceneObject? inactiveLeftButtonObj { get; set; }
    public SceneObject? activeRightButtonObj { get; set; }
    public SceneObject? inactiveRightButtonObj { get; set; }

    public SceneObject[] pageObjs { get; set; } = [];
    public SceneObject[] dotObjs { get; set; } = [];

    /// <summary>Lies on the dot of the page in view.</summary>
    public SceneObject? activeDotObj { get; set; }

    /// <summary>Told of every page that comes into view, also when it was there already.</summary>
    public Action<int>? OnUpdatePageCallback { get; set; }

    public int activePage { get; private set; }
    public int PageCount => pageObjs.Length;

    public void SetPage(int page) => UpdatePage(page, triggeredByButtons: true);

    /// <summary>Shows a page without the way to it.</summary>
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
            uiCenterOnChild.CenterOn(pageObjs[page]); // which reports the page once more
        OnUpdatePageCallback?.Invoke(page);

        static void Show(SceneObject? enabledObject, SceneObject? disabledObject, bool isEnabled)
        {
            enabledObject?.Active = isEnabled;
            disabledObject?.Active = !isEnabled;
        }
    }
}
