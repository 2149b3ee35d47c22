using Velmora.Content;
using Velmora.Content.Charts;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests which grades players can reach with the stars of a new account.</summary>
public sealed class GradeTests : IDisposable
{
    static readonly Dictionary<string, ChartFile> charts = new ChartFolder(Repository.Content)
        .ReadAll()
        .ToDictionary(static file => file.Name);

    readonly PlayerFixture fixture = new();

    public void Dispose()
    {
        VLHostRenderer.DestroyRenderer(immediate: true);
        fixture.Dispose();
    }

    public static TheoryData<int, StageDifficulty> Charts
    {
        get
        {
            var data = new TheoryData<int, StageDifficulty>();
            foreach (var song in PlayerFixture.Tables.SongManager.GetAllSongBaseList())
            foreach (var difficulty in ContestRules.Difficulties)
                data.Add(song.SongId, difficulty);
            return data;
        }
    }

    /// <summary>The highest grade on the harder difficulties needs stronger stars.</summary>
    [Theory]
    [MemberData(nameof(Charts))]
    public void A_flawless_play_with_the_first_stars_gets_at_least_an_A(int songId, StageDifficulty difficulty)
    {
        var songs = PlayerFixture.Tables.SongManager;
        var song = songs.GetSongBase(songId)!;
        var file = charts[$"{song.FileName}_{difficulty.ToString()[3..].ToLowerInvariant()}"];
        var play = new RealPlay();
        play.Config.IsAuto = true;
        play.Player.m_Program.m_songElement = song.Element;
        play.Player.m_Program.SetCharacters(CreateFirstDeck(), leaderIndex: 0);
        play.Player.Open(new() { Name = file.Name, Score = ChartBuilder.Build(file.Chart, file.Score) });
        play.Play();
        while (play.Player.State == ScorePlayerBase.STATE.Playing)
            play.Step();

        int score = play.Player.m_Program.GetScore();
        var grade = songs.GetSongPatternBase(songId, difficulty)!.GetClassType(score);
        bool isHard = difficulty is StageDifficulty.SD_HARD or StageDifficulty.SD_EXPERT;
        Assert.InRange(grade, ClassType.ClassA, isHard ? ClassType.ClassS : ClassType.ClassSS);
    }

    /// <summary>Creates the deck of a new account.</summary>
    static List<IVLCharacter?> CreateFirstDeck() =>
        [
            .. Sheet
                .Read(Repository.File("content/server/new_account.csv"))
                .Rows.Where(static row => row["deck_slot"] != "0")
                .OrderBy(static row => int.Parse(row["deck_slot"]))
                .Select(static row => CharacterDataFactory.Create(int.Parse(row["reward_id"]), PlayerFixture.Tables)!)
                .Select(static (star, slot) => new NewCharacter(star, slot)),
        ];
}
