using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>The stars' popups, opened and used as players do it, against the real server.</summary>
public sealed class StarScreenTests : IDisposable
{
    readonly TestServer server = new(Repository.Made);
    readonly StartedGame game;

    public StarScreenTests() => game = new(server, GameDefine.ENUM_SCENE_SHOP, isNew: true);

    public void Dispose()
    {
        game.Await(static () => true); // its last pictures
        game.Dispose();
        server.Dispose();
    }

    static VLUCharacterManager Stars => VL2Util.userDataManager!.CharacterManager;

    /// <summary>The best copy that she has of a star.</summary>
    static CharacterData Star(int id) =>
        Stars
            .GetCharacterList()
            .Where(star => star.UserCharacter.CharacterId == id)
            .MaxBy(static star => star.GetLevel())!;

    T Open<T>(PopupParam? param = null)
        where T : Popup
    {
        WebRequest2.Front.OpenPopup(typeof(T).Name, param);
        return Await<T>();
    }

    T Await<T>()
        where T : Popup
    {
        game.Await(static () => SceneObject.Root.Below<T>() != null && !LoadingIndicator.IsOpen);
        game.Pass(0.5);
        return SceneObject.Root.Below<T>()!;
    }

    void Press(Component on, string button)
    {
        on.Button(button).OnClickTrigger();
        game.Pass(0.1).Await(static () => !LoadingIndicator.IsOpen);
        game.Pass(0.5);
    }

    /// <summary>A hurried finger, and the fastest of servers: it has answered in between.</summary>
    void TouchTwice(Component on)
    {
        game.Touch(on, seconds: 0.05);
        while (WebRequest2.webNetwork.IsActive)
        {
            Thread.Sleep(1);
            game.Host.Step(0.0001);
        }
        game.Touch(on, seconds: 0.05);
        game.Settle();
    }

    [Fact]
    public void FromAStarInFullLeadWaysToHerSkillHerLikesAndHerLetters()
    {
        var noa = Star(2);
        int locked = 0;
        int main = 0;
        var detail = StarDetailInfoPopup.CreatePopup(
            new StarDetailInfoPopupParam
            {
                CharacterData = noa,
                SetLockAction = _ => locked++,
                SetRepresentAction = (_, now) => main = now,
            }
        );
        detail.Open();
        Await<StarDetailInfoPopup>();
        Press(detail, "Keep safe");
        Assert.Equal((true, 1), (noa.UserCharacter.IsLocked, locked));
        Press(detail, "Unlock");
        Assert.Equal((false, 2), (noa.UserCharacter.IsLocked, locked));
        Press(detail, "Main star");
        Assert.Equal(noa.UserCharacter.CharacterInvenId, main);
        Press(detail, "Unlock"); // the main star needs no lock
        Assert.Equal(2, locked);

        detail.Object.Below<NormalSkillFrame>()!.Object.Get<Trigger>()!.Click();
        var levels = Await<SkillDetailInfoPopup>();
        Assert.Equal(noa.SkillData!.MaxLevel, levels.Object.AllBelow<SkillDetailInfoItem>().Count);
        levels.Close();
        game.Pass();

        Press(detail, "Likes");
        var likes = Await<StarSweetPopup>();
        var count = likes
            .Object.Below<StarSweetPage>()!
            .Object.AllBelow<Label>()
            .Single(static label => label.Text == "10,965");
        TouchTwice(likes.Button("Like"));
        Assert.Equal("10,966", count.Text);
        Press(likes, "Take it back");
        Assert.Equal("10,965", count.Text);

        likes.Object.Below<TabBar>()!.Chosen = 1;
        game.Pass(0.1).Await(static () => SceneObject.Root.AllBelow<SweetPenpalRenderer>().Count == 13);
        game.Settle();
        var wall = SceneObject
            .Root.AllBelow<SweetPenpalRenderer>()
            .Where(static letter => letter.Object.Parent!.Get<StarPenpalPage>() == null)
            .OrderByDescending(static letter => letter.Object.Position.Y)
            .ToList();
        List<SweetPenpalRenderer> letters = [wall[0], wall[^1]]; // neither opens over the other
        foreach (var letter in letters)
        {
            game.Touch(letter.Object.Below<Image>()!);
            Assert.Equal(letter, Assert.Single(letters, IsOpen));
        }
        game.Pass(0.5);
        game.Touch(Bubble(letters[1]));
        Assert.DoesNotContain(letters, IsOpen);
        likes.Object.Below<TextInput>()!.Text = "You jump, I clap";
        Press(likes, "Send");
        Assert.Equal("You jump, I clap", likes.Object.Below<TextInput>()!.DefaultText);
        likes.Object.Below<TabBar>()!.Chosen = 0;
        Assert.DoesNotContain(game.Logged, static line => line.Contains("Exception"));
    }

    static Column Bubble(SweetPenpalRenderer letter) => letter.Object.AllBelow<Column>(inactive: true).Single();

    static bool IsOpen(SweetPenpalRenderer letter) => Bubble(letter).Object.ActiveInTree;

    /// <summary>The wall takes as many letters as it has places, each once, and none by strangers.</summary>
    [Fact]
    public void WhatDoesntBelongOnTheWallIsLeftOut()
    {
        var likes = Open<StarSweetPopup>(new StarSweetPopupParam { SelectedCharacterData = Star(1) });
        OpenLetters(
            likes,
            Enumerable
                .Range(0, 20)
                .Select(static i =>
                    $$"""{"comment_id":{{Math.Max(3, i)}},"nickname":"[u]N{{i}}","leader_character_id":{{(i == 5 ? 424242 : 1)}},"costume_id":1,"comment":"{{new string('w', 2000)}}"}"""
                )
        );
        var names = likes
            .Object.AllBelow<SweetPenpalRenderer>()
            .SelectMany(static letter => letter.Object.AllBelow<Label>())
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

    /// <summary>A letter has up to 100 characters, and these are the widest.</summary>
    [Fact]
    public void TheLongestLetterIsShownWholeAndCoversNoButton()
    {
        var likes = Open<StarSweetPopup>(new StarSweetPopupParam { SelectedCharacterData = Star(1) });
        OpenLetters(
            likes,
            Enumerable
                .Range(1, 12)
                .Select(static i =>
                    $$"""{"comment_id":{{i}},"nickname":"N","leader_character_id":1,"comment":"{{new string('幸', 100)}}"}"""
                )
        );
        game.Settle();
        var letters = likes
            .Object.AllBelow<SweetPenpalRenderer>()
            .Where(static letter => letter.Object.Parent!.Get<StarPenpalPage>() == null)
            .ToList(); // not the player's own
        Assert.Equal(12, letters.Count);
        Component[] controls =
        [
            .. likes.Object.AllBelow<VL2ButtonDirection>(),
            likes.Object.Below<TabBar>()!,
            likes.Object.Below<InputField>()!,
        ];
        foreach (var letter in letters)
        {
            game.Touch(letter.Object.Below<Image>()!);
            game.Pass(0.5);
            var bubble = Bubble(letter);
            Assert.DoesNotContain(controls, control => AreaOf(control).IntersectsWith(AreaOf(bubble)));

            float height = bubble.Height;
            bubble.Object.Below<Label>()!.MaxLines = 0;
            game.Pass(0.1);
            Assert.Equal(height, bubble.Height);
            letter.Close(); // it could lie over the next one
        }

        static SKRect AreaOf(Component part)
        {
            var area = part.Object.Need<Widget>().Area;
            var (low, high) = (
                part.Object.ToWorld(new(area.Left, area.Bottom, 0)),
                part.Object.ToWorld(new(area.Right, area.Top, 0))
            );
            return new(low.X, low.Y, high.X, high.Y);
        }
    }

    /// <summary>The wall, with what the server tells about its letters.</summary>
    void OpenLetters(StarSweetPopup likes, IEnumerable<string> letters)
    {
        var usual = Machine.Http;
        string reply =
            $$$"""{"id":{{{(int)WebProtocol.getCommentCharacter}}},"result":{"commentList":[{{{string.Join(',', letters)}}}],"myCommentList":[]}}""";
        Machine.Http = new ScriptedHttp { Reply = _ => new HttpReply().Answer(200, Encoding.UTF8.GetBytes(reply)) };
        likes.Object.Below<TabBar>()!.Chosen = 1;
        game.Pass(1);
        Machine.Http = usual;
    }

    [Theory]
    [InlineData(0)] // by grade
    [InlineData(99)] // such an order was never there
    [InlineData(1)] // by level
    [InlineData(3)] // by boosts
    public void TheListComesInTheOrderThatThePlayerChoseLast(int order)
    {
        UserPrefsWrap.InitUserPrefsWrap(order); // each time another player
        new UserPrefsWrapInt("StarListPopup$compareType").Set(order);
        var list = Open<StarListPopup>(new StarListPopupParam());
        Func<CharacterData, int> key = order switch
        {
            1 => static star => star.GetLevel(),
            3 => static star => star.UserCharacter.StatUpLevel,
            _ => static star => star.UserCharacter.Grade,
        };
        var keys = Listed(list).Select(data => key(data.CharacterData!)).ToList();
        Assert.True(keys[0] > keys[^1]);
        Assert.Equal(keys.OrderDescending(), keys);
    }

    [Fact]
    public void ThePickStaysWhenTheListIsSortedAnew()
    {
        CharacterData? chosen = null;
        var wren = Star(107);
        var list = Open<StarListPopup>(
            new StarListPopupParam
            {
                SelectedCharInvenId = wren.UserCharacter.CharacterInvenId,
                OnClickCharacterSlotAction = star => chosen = star,
            }
        );
        var before = Listed(list);
        list.Object.AllBelow<Icon>().Last(static icon => icon.Name == "down").Object.Above<Trigger>()!.Click();
        game.Pass(0.2);
        var after = Listed(list);
        Assert.NotEqual(before[0].InvenId, after[0].InvenId);
        Assert.Same(wren, Assert.Single(after, static data => data.Check).CharacterData);
        Press(list, "Choose");
        Assert.Same(wren, chosen);
    }

    /// <summary>
    /// Whom the player wants to keep can't be used up, not even when the screen has chosen her before.
    /// </summary>
    [Fact]
    public void ALockedStarIsNoMaterial()
    {
        var rue = Star(135);
        new WebRequest2().setCharacterLocking(rue.UserCharacter.CharacterInvenId).Request();
        game.Await(() => rue.UserCharacter.IsLocked);
        var list = Open<StarListPopup>(
            new StarListPopupParam
            {
                OpenType = StarListPopup.OpenType.Combination,
                MinDefaultGrade = 5,
                SelectedCharInvenId = rue.UserCharacter.CharacterInvenId,
            }
        );
        var stars = Listed(list);
        Assert.DoesNotContain(stars, static data => data.Check);
        Assert.All(stars, static data => Assert.Equal(5, data.CharacterData!.CharacterBase!.DefaultGrade));
        Assert.Same(rue, stars[^1].CharacterData);
        Assert.Equal(1, stars[0].CharacterData!.GetLevel());
    }

    static List<ReuseCharacterSlotData> Listed(Component popup) =>
        [.. popup.Object.Below<UIReuseGrid>()!.m_listData!.Cast<ReuseCharacterSlotData>()];
}
