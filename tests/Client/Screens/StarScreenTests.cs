/*
 * Drives the popups for star details, likes, letters and star lists through a started game that
 * talks to a test server. Each test gets its own server and new player, opens a popup with Open or
 * CreatePopup, and then acts through Press or touches. These helpers advance the game's clock and
 * wait for the loading indicator to disappear, so assertions see the state after a reply. Tests
 * about unusual letters go through OpenLetters, which briefly replaces the shared Platform.Http
 * with a scripted reply.
 */
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Uses the popups about stars like a player, with the real game server.</summary>
public sealed class StarScreenTests : IDisposable
{
    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public StarScreenTests() => game = new(server, GameDefine.ENUM_SCENE_SHOP, isNew: true);

    public void Dispose()
    {
        game.Await(static () => true); // Waits for images that are still loading.
        // The game goes first, because it is the client of the server.
        game.Dispose();
        server.Dispose();
    }

    static VLUCharacterManager Stars => VL2Util.userDataManager!.CharacterManager;

    /// <summary>
    /// Returns the player's star with a character ID. If there are several, the one with the highest level.
    /// </summary>
    static CharacterData FindStar(int id) =>
        Stars
            .GetCharacterList()
            .Where(star => star.UserCharacter.CharacterId == id)
            .MaxBy(static star => star.GetLevel())!;

    /// <summary>Opens a popup, and waits until it is ready.</summary>
    T Open<T>(PopupParam? param = null)
        where T : Popup
    {
        // Popups are opened by name, so the class name of T must be the name under which the popup
        // is known.
        WebRequest2.UI.OpenPopup(typeof(T).Name, param);
        return Await<T>();
    }

    /// <summary>Waits until a popup is open and has loaded its data.</summary>
    T Await<T>()
        where T : Popup
    {
        game.Await(static () => SceneObject.Root.FindInChildren<T>() != null && !LoadingIndicator.IsOpen);
        // Gives the popup another half second of game time before a test uses it.
        game.Advance(0.5);
        return SceneObject.Root.FindInChildren<T>()!;
    }

    /// <summary>Presses a button, and waits for the reply of the server.</summary>
    void Press(Component component, string text)
    {
        component.FindButton(text).OnClickTrigger();
        // The short advance comes before the wait so that the request can start. Otherwise, the
        // wait could end before the indicator has appeared.
        game.Advance(0.1).Await(static () => !LoadingIndicator.IsOpen);
        game.Advance(0.5);
    }

    /// <summary>Touches a component twice in quick succession. The server has already replied in between.</summary>
    void TouchTwice(Component component)
    {
        game.Touch(component, seconds: 0.05);
        // The server needs real time, but the game must hardly notice it. Each turn sleeps for a
        // millisecond and moves the game by only 0.0001 seconds, so even 100 turns add just 0.01
        // seconds between the two touches.
        while (WebRequest2.webNetwork.IsActive)
        {
            Thread.Sleep(1);
            game.Step(0.0001);
        }
        game.Touch(component, seconds: 0.05);
        game.Settle();
    }

    /// <summary>
    /// Walks through the popups in one session, because each is reached from a button or frame of
    /// the previous one. The callbacks record what the detail popup reports to the screen that
    /// opened it.
    /// </summary>
    [Fact]
    public void The_details_of_a_star_lead_to_her_skill_her_likes_and_her_letters()
    {
        var noa = FindStar(2);
        int lockChanges = 0;
        int mainStarId = 0;
        var detail = StarDetailInfoPopup.CreatePopup(
            new StarDetailInfoPopupParam
            {
                CharacterData = noa,
                SetLockAction = _ => lockChanges++,
                SetRepresentAction = (_, invenId) => mainStarId = invenId,
            }
        );
        detail.Open();
        Await<StarDetailInfoPopup>();
        // The same lock button changes its text, so finding "Unlock" afterwards also shows that
        // the popup has been refreshed.
        Press(detail, "Keep safe");
        Assert.Equal((true, 1), (noa.UserCharacter.IsLocked, lockChanges));
        Press(detail, "Unlock");
        Assert.Equal((false, 2), (noa.UserCharacter.IsLocked, lockChanges));
        Press(detail, "Main star");
        Assert.Equal(noa.UserCharacter.CharacterInvenId, mainStarId);
        Press(detail, "Unlock"); // Has no effect, because the main star is always protected.
        Assert.Equal(2, lockChanges);

        detail.Object.FindInChildren<NormalSkillFrame>()!.Object.Get<Trigger>()!.Click();
        var skillPopup = Await<SkillDetailInfoPopup>();
        // The skill popup has one item for each level of the skill.
        Assert.Equal(noa.SkillData!.MaxLevel, skillPopup.Object.FindAllInChildren<SkillDetailInfoItem>().Count);
        skillPopup.Close();
        game.Advance();

        Press(detail, "Likes");
        var likes = Await<StarSweetPopup>();
        int initialCount = VL2Util.User.CharacterManager.GetCharacterLikeInfo(2).LikeCount;
        // Keeps the label itself, not only its text, so the later assertions show that this label
        // is updated. Single requires that no other label on the page has the same text.
        var count = likes
            .Object.FindInChildren<StarSweetPage>()!
            .Object.FindAllInChildren<Label>()
            .Single(label => label.Text == $"{initialCount:N0}");
        TouchTwice(likes.FindButton("Like"));
        // Two quick touches count as one like: the second one neither adds another nor takes the
        // first one back.
        Assert.Equal($"{initialCount + 1:N0}", count.Text);
        Press(likes, "Take it back");
        Assert.Equal($"{initialCount:N0}", count.Text);

        likes.Object.FindInChildren<TabBar>()!.SelectedIndex = 1;
        // The 13 renderers are 12 received letters and the player's own one, which is filtered out
        // below by its parent.
        game.Advance(0.1).Await(static () => SceneObject.Root.FindAllInChildren<SweetPenpalRenderer>().Count == 13);
        game.Settle();
        var allLetters = SceneObject
            .Root.FindAllInChildren<SweetPenpalRenderer>()
            .Where(static letter => letter.Object.Parent!.Get<StarPenpalPage>() == null)
            .OrderByDescending(static letter => letter.Object.Position.Y)
            .ToList();
        // The first and the last letter don't cover each other when they are open.
        List<SweetPenpalRenderer> letters = [allLetters[0], allLetters[^1]];
        foreach (var letter in letters)
        {
            game.Touch(letter.Object.FindInChildren<Image>()!);
            // Opening a letter closes the other one, so exactly one is open after each touch.
            Assert.Equal(letter, Assert.Single(letters, IsOpen));
        }
        game.Advance(0.5);
        // A touch on the open bubble, rather than on the letter's image, closes it.
        game.Touch(FindBubble(letters[1]));
        Assert.DoesNotContain(letters, IsOpen);
        likes.Object.FindInChildren<TextInput>()!.Text = "You jump, I clap";
        Press(likes, "Send");
        // After sending, the text becomes the placeholder of the input.
        Assert.Equal("You jump, I clap", likes.Object.FindInChildren<TextInput>()!.Placeholder);
        likes.Object.FindInChildren<TabBar>()!.SelectedIndex = 0;
        // Exceptions that the game only logs wouldn't fail the test by themselves, so the log is
        // searched for them.
        Assert.DoesNotContain(game.Logged, static line => line.Contains("Exception"));
    }

    /// <summary>
    /// The star of a reward has no inventory ID, so the server can't lock her, make her the main star or change her
    /// costume.
    /// </summary>
    [Fact]
    public void A_star_from_a_reward_has_no_buttons_for_the_players_own_stars()
    {
        const int costume = 102;
        // The player must own the costume, so that the costume popup shows it as "Yours" below.
        VL2Util.User.CharacterCollectionManager.AddCharacterCostumeId(costume);
        var star = VL2Util.MakeRewardData(RewardType.RT_CHARACTER, 2, 1).GetStar()!;
        StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.Normal).Open();
        var detail = Await<StarDetailInfoPopup>();
        // Compares the complete list, so an additional button such as "Keep safe" or "Main star"
        // would fail the test.
        Assert.Equal(["About", "Likes", "Costume"], GetButtonTexts(detail));

        Press(detail, "Costume");
        Assert.Equal(["Yours"], GetButtonTexts(Await<CostumeShopDetailPopup>()));
    }

    /// <summary>
    /// Buttons without text are left out, so they don't appear in the expected lists.
    /// </summary>
    static IEnumerable<string> GetButtonTexts(Popup popup) =>
        popup
            .Object.FindAllInChildren<VL2ButtonDirection>()
            .Select(static button => button.Text)
            .Where(static text => text != "");

    /// <summary>
    /// The bubble of a closed letter is inactive, so the search must include inactive objects.
    /// </summary>
    static Column FindBubble(SweetPenpalRenderer letter) =>
        letter.Object.FindAllInChildren<Column>(includeInactive: true).Single();

    /// <summary>
    /// Also false if the bubble itself is active but one of its parents isn't.
    /// </summary>
    static bool IsOpen(SweetPenpalRenderer letter) => FindBubble(letter).Object.ActiveInHierarchy;

    /// <summary>There is space for 12 letters. Duplicates and letters of unknown stars are left out.</summary>
    [Fact]
    public void Duplicate_and_invalid_letters_are_not_shown()
    {
        const int unknownStar = 424242;
        string text = new('w', 2000);
        var likes = Open<StarSweetPopup>(new StarSweetPopupParam { SelectedCharacterData = FindStar(1) });
        // Of the 20 letters, N1 to N3 repeat the ID of N0, and N5 has an unknown star. That leaves
        // 16, of which the first 12 are shown: N0, N4 and N6 to N15.
        OpenLetters(
            likes,
            Enumerable
                .Range(0, 20)
                .Select(i =>
                {
                    int id = Math.Max(3, i); // The first four letters have the same ID.
                    int star = i == 5 ? unknownStar : 1;
                    return $$"""{"comment_id":{{id}},"nickname":"[u]N{{i}}","leader_character_id":{{star}},"costume_id":1,"comment":"{{text}}"}""";
                })
        );
        // The letters' text consists of "w" only, so labels that start with "N" are names. The
        // "[u]" before each name must be gone for this to match.
        var names = likes
            .Object.FindAllInChildren<SweetPenpalRenderer>()
            .SelectMany(static letter => letter.Object.FindAllInChildren<Label>())
            .Select(static label => label.Text)
            .Where(static text => text.StartsWith('N'))
            .ToList();
        Assert.Equal(
            ["N0", "N10", "N11", "N12", "N13", "N14", "N15", "N4", "N6", "N7", "N8", "N9"],
            names.Order(StringComparer.Ordinal)
        );
        game.Settle();
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>Letters have up to 100 characters, and these are the widest ones.</summary>
    [Fact]
    public void The_longest_letter_is_shown_completely_and_covers_no_button()
    {
        var likes = Open<StarSweetPopup>(new StarSweetPopupParam { SelectedCharacterData = FindStar(1) });
        string text = new('幸', 100);
        OpenLetters(
            likes,
            Enumerable
                .Range(1, 12)
                .Select(i => $$"""{"comment_id":{{i}},"nickname":"N","leader_character_id":1,"comment":"{{text}}"}""")
        );
        game.Settle();
        // All letters except the player's own one.
        var letters = likes
            .Object.FindAllInChildren<SweetPenpalRenderer>()
            .Where(static letter => letter.Object.Parent!.Get<StarPenpalPage>() == null)
            .ToList();
        Assert.Equal(12, letters.Count);
        // Controls that must stay reachable while a letter is open.
        Component[] controls =
        [
            .. likes.Object.FindAllInChildren<VL2ButtonDirection>(),
            likes.Object.FindInChildren<TabBar>()!,
            likes.Object.FindInChildren<InputField>()!,
        ];
        foreach (var letter in letters)
        {
            game.Touch(letter.Object.FindInChildren<Image>()!);
            game.Advance(0.5);
            var bubble = FindBubble(letter);
            Assert.DoesNotContain(controls, control => GetArea(control).IntersectsWith(GetArea(bubble)));

            // If the line limit had cut off text, the bubble would grow once the limit is lifted.
            // An unchanged height means that the whole text was already visible.
            float height = bubble.Height;
            bubble.Object.FindInChildren<Label>()!.MaxLines = 0;
            game.Advance(0.1);
            Assert.Equal(height, bubble.Height);
            letter.Close(); // Otherwise, it could cover the next one.
        }

        static SKRect GetArea(Component component)
        {
            // Areas are relative to their own object, so both corners are converted to world
            // coordinates before they are compared. The smaller Y becomes the top of the SKRect,
            // because IntersectsWith expects top to be less than bottom.
            var area = component.Object.GetOrAdd<Widget>().Area;
            var low = component.Object.ToWorld(new(area.Left, area.Bottom, 0));
            var high = component.Object.ToWorld(new(area.Right, area.Top, 0));
            return new(low.X, low.Y, high.X, high.Y);
        }
    }

    /// <summary>Opens the page with the letters to the star, for which the server returns these letters.</summary>
    void OpenLetters(StarSweetPopup likes, IEnumerable<string> letters)
    {
        // With three dollar signs, only triple braces insert a value, and the single and double
        // braces belong to the JSON. The empty myCommentList means that the player has no letter
        // of their own.
        string reply =
            $$$"""{"id":{{{(int)WebProtocol.getCommentCharacter}}},"result":{"commentList":[{{{string.Join(',', letters)}}}],"myCommentList":[]}}""";
        var originalHttp = Platform.Http;
        // Answers every request with the letters while it is installed, whatever was asked.
        Platform.Http = new ScriptedHttp
        {
            Reply = _ => new HttpResponse().Complete(200, Encoding.UTF8.GetBytes(reply)),
        };
        likes.Object.FindInChildren<TabBar>()!.SelectedIndex = 1;
        // The reply has to arrive before the real connection is restored.
        game.Advance(1);
        Platform.Http = originalHttp;
    }

    [Theory]
    [InlineData(0)] // By grade.
    [InlineData(99)] // Unknown, so by grade.
    [InlineData(1)] // By level.
    [InlineData(3)] // By boosts.
    public void The_list_uses_the_order_that_the_player_selected_last(int order)
    {
        UserPrefsWrap.InitUserPrefsWrap(order); // Selects the settings of another player for each order.
        // Must follow the selection of the player's settings, where the value is stored, and
        // precede the opening of the list that reads it.
        new UserPrefsWrapInt("StarListPopup$compareType").Set(order);
        var list = Open<StarListPopup>(new StarListPopupParam());
        Func<CharacterData, int> key = order switch
        {
            1 => static star => star.GetLevel(),
            3 => static star => star.UserCharacter.StatUpLevel,
            _ => static star => star.UserCharacter.Grade,
        };
        var keys = GetRows(list).Select(data => key(data.CharacterData!)).ToList();
        // With equal keys, any order would pass the next assertion, so the first and the last one
        // must differ.
        Assert.True(keys[0] > keys[^1]);
        Assert.Equal(keys.OrderDescending(), keys);
    }

    [Fact]
    public void The_selection_stays_when_the_order_changes()
    {
        CharacterData? selected = null;
        var wren = FindStar(107);
        var list = Open<StarListPopup>(
            new StarListPopupParam
            {
                SelectedCharInvenId = wren.UserCharacter.CharacterInvenId,
                OnClickCharacterSlotAction = star => selected = star,
            }
        );
        var before = GetRows(list);
        // The trigger to click belongs to a parent of the arrow icon.
        list.Object.FindAllInChildren<Icon>()
            .Last(static icon => icon.Name == "down")
            .Object.FindInParents<Trigger>()!
            .Click();
        game.Advance(0.2);
        var after = GetRows(list);
        // Proves that the click has really changed the order; otherwise, the kept selection would
        // mean nothing.
        Assert.NotEqual(before[0].InvenId, after[0].InvenId);
        // Exactly one row is checked, and it still holds the same star object.
        Assert.Same(wren, Assert.Single(after, static data => data.Check).CharacterData);
        Press(list, "Choose");
        Assert.Same(wren, selected);
    }

    /// <summary>
    /// Stars that are used as material are lost. A locked one can't be selected, even if the screen has preselected
    /// her.
    /// </summary>
    [Fact]
    public void A_locked_star_cannot_be_used_as_material()
    {
        var rue = FindStar(135);
        new WebRequest2().setCharacterLocking(rue.UserCharacter.CharacterInvenId).Request();
        // The lock must have reached the client's data before the list is opened.
        game.Await(() => rue.UserCharacter.IsLocked);
        var list = Open<StarListPopup>(
            new StarListPopupParam
            {
                OpenType = StarListPopup.OpenType.Combination,
                MinDefaultGrade = 5,
                SelectedCharInvenId = rue.UserCharacter.CharacterInvenId,
            }
        );
        var stars = GetRows(list);
        Assert.DoesNotContain(stars, static data => data.Check);
        Assert.All(stars, static data => Assert.Equal(5, data.CharacterData!.CharacterBase!.DefaultGrade));
        // The locked star stays visible, but at the end, while a star of level 1 comes first.
        Assert.Same(rue, stars[^1].CharacterData);
        Assert.Equal(1, stars[0].CharacterData!.GetLevel());
    }

    /// <summary>
    /// Reads the data behind the grid, in its order, instead of the objects on the screen.
    /// </summary>
    static List<ReuseCharacterSlotData> GetRows(Component popup) =>
        [.. popup.Object.FindInChildren<UIReuseGrid>()!.m_listData!.Cast<ReuseCharacterSlotData>()];
}
