namespace Velmora.Tests;

public sealed class BadgeTests : IDisposable
{
    readonly List<string> notifications = [];

    public BadgeTests() => BadgeTree.Build();

    static TickerManager Tree => TickerManager.Instance;

    public void Dispose() => TickerManager.Restart();

    /// <summary>An item that can be evaluated and remembers whether it needs a badge.</summary>
    sealed record Page(string TickerKey) : ITickerTerminal, ITickerBinder
    {
        public bool? IsVisible { get; private set; }

        public void SetTicker(bool isVisible) => IsVisible = isVisible;
    }

    TickerNode Watch(string key)
    {
        var node = Tree.FindNode(key);
        node.RegisterNodeObserver((isVisible, count) => notifications.Add($"{key} {isVisible} {count}"));
        notifications.Clear();
        return node;
    }

    [Fact]
    public void Updating_a_node_notifies_its_observers_and_those_of_its_descendants()
    {
        Watch("MAIN_LEFT_MENU_NEW");
        var social = Watch("SOCIAL_NEW");
        foreach (var key in (string[])["FRIEND_REQUEST_NEW", "FRIEND_RECEIVE_GIFT_NEW"])
        {
            Tree.FindNode(key).SetTerminalEvaluator(static (string _) => true);
            Tree.FindNode(key).Evaluate("");
        }

        social.UpdateNodeTicker();
        Assert.Equal(["SOCIAL_NEW True 2"], notifications);
        notifications.Clear();
        Tree.FindNode("MAIN_LEFT_MENU_NEW").UpdateNodeTicker();
        Assert.Equal(["MAIN_LEFT_MENU_NEW True 2", "SOCIAL_NEW True 2"], notifications);
    }

    [Fact]
    public void Refreshing_a_node_notifies_the_observers_of_its_ancestors()
    {
        Watch("GRANDPRIX_NEW");
        var match = Tree.FindNode("GO_GHOSTPVP_MATCH_NEW");
        match.SetTerminalEvaluator(static (string _) => true);
        match.Refresh();
        match.SetTerminalEvaluator(static (string _) => false);
        match.Refresh();
        Assert.Equal(["GRANDPRIX_NEW True 1", "GRANDPRIX_NEW False 0"], notifications);
    }

    [Fact]
    public void Lists_are_evaluated_by_item_or_key_but_dictionaries_only_by_key()
    {
        Page[] pages = [new("a"), new("b"), new("c")];
        var map = pages.ToDictionary(static page => page.TickerKey);
        var node = Tree.FindNode("MAIL_GIFT_PAGE");
        (int List, int Map) EvaluateCounts()
        {
            node.Evaluate(pages);
            var list = node.CalculateIncrmTickerCount();
            node.Evaluate(map);
            return (list, node.CalculateIncrmTickerCount());
        }

        Assert.Equal((0, 0), EvaluateCounts());
        node.SetTerminalEvaluator(static (ITickerTerminal page) => page.TickerKey != "b");
        Assert.Equal((2, 0), EvaluateCounts());
        node.SetTerminalEvaluator(static (string key) => key == "b");
        Assert.Equal((1, 1), EvaluateCounts());

        node.Evaluate((ITickerTerminal[]?)null);
        Assert.Equal(1, node.CalculateIncrmTickerCount());
        node.UpdateTerminalTicker(pages);
        Assert.Equal([false, true, false], pages.Select(static page => page.IsVisible));
    }

    [Fact]
    public void A_new_observer_is_called_at_once_and_can_remove_itself_during_the_call()
    {
        var node = Tree.FindNode("LUCKYBOX");
        node.SetTerminalCount(3);
        var receivedCount = 0;
        void OnceObserver(bool isVisible, int count)
        {
            receivedCount += isVisible ? count : 0;
            node.RemoveNodeObserver(OnceObserver);
        }
        node.RegisterNodeObserver(OnceObserver);
        node.RegisterNodeObserver((_, _) => notifications.Add("other"));
        node.UpdateNodeTicker();
        Assert.Equal((3, 2), (receivedCount, notifications.Count));
    }

    [Fact]
    public void An_unknown_key_has_a_badge_that_is_never_visible()
    {
        var missing = Watch("NO_SUCH_KEY");
        missing.SetTerminalCount(5);
        missing.SetTerminalEvaluator(static (string _) => true);
        missing.EvaluateOnce();
        missing.UpdateNodeTicker();
        Assert.Equal(["NO_SUCH_KEY False 0"], notifications);
        Assert.Same(missing, Tree.FindNode("MAIN"));
        Assert.Throws<NotSupportedException>(static () => Tree.FindNode("CHARACTER_BOOK").SetTerminalCount(1));
        Assert.Throws<ArgumentException>(static () => Tree.AddChildNode("LUCKYBOX"));
    }
}
