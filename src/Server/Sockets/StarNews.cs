using Velmora.Data;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>Something that all may hear of a star.</summary>
/// <param name="Type">What she has come to; none for one who has just been cast.</param>
public sealed record StarNews(Star Star, Frontend.DisplayType Type)
{
    const int MinNewsGrade = 5;
    const int MaxGrade = 6;

    /// <summary>Null for what happens every day.</summary>
    public static StarNews? FromCasting(Star star) =>
        star.Grade >= MinNewsGrade ? new(star, Frontend.DisplayType.None) : null;

    /// <param name="row">Of the same star: it tells how many boosts there are.</param>
    public static StarNews? FromImprovement(NewCharacterBase row, Star before, Star after)
    {
        if (after.IsAwakening && !before.IsAwakening)
            return new(after, Frontend.DisplayType.Awaken);
        if (HasReached(MaxGrade, before.Grade, after.Grade))
            return new(after, Frontend.DisplayType.GradeUp);
        if (HasReached(row.SuperStatUpCount, before.SuperStatUpLevel, after.SuperStatUpLevel))
            return new(after, Frontend.DisplayType.SuperStatUp);
        return HasReached(row.StatUpCount, before.StatUpLevel, after.StatUpLevel)
            ? new(after, Frontend.DisplayType.StatUp)
            : null;
    }

    /// <summary>What somebody invented may be proud of.</summary>
    public static StarNews CreateRandom(GameData gameData)
    {
        var rows = gameData
            .Tables.CharacterManager.GetReadOnlyCharacterBaseList()
            .Where(static row => row.IsUse && row.DefaultGrade >= MinNewsGrade)
            .ToArray();
        var row = rows[Random.Shared.Next(rows.Length)];
        var star = gameData.CreateStar(row.Id);
        var type = (Frontend.DisplayType)Random.Shared.Next(Enum.GetValues<Frontend.DisplayType>().Length);
        if (type == Frontend.DisplayType.None)
            return new(star, type);
        (star.IsAwakening, star.CostumeId, star.Level) = (
            true,
            GameData.AwakenedCostumeId,
            gameData.Tables.CharacterManager.GetMaxLevel(star.Grade)
        );
        if (type != Frontend.DisplayType.Awaken)
            star.Grade = MaxGrade;
        if (type >= Frontend.DisplayType.StatUp)
            star.StatUpLevel = row.StatUpCount;
        if (type == Frontend.DisplayType.SuperStatUp)
            star.SuperStatUpLevel = row.SuperStatUpCount;
        return new(star, type);
    }

    public PacketBody CreateMessage(int guid, string name) =>
        Type == Frontend.DisplayType.None
            ? new Frontend.SC.GroupNotifyGetCharacter
            {
                SenderGuid = (uint)guid,
                SenderNick = name,
                CharacterBaseId = Star.CharacterId,
            }
            : new Frontend.SC.GroupNotifyRaiseCharacter
            {
                SenderGuid = (uint)guid,
                SenderNick = name,
                CharacterBaseId = Star.CharacterId,
                Type = Type,
                Grade = Star.Grade,
                Awaken = Star.IsAwakening,
                Level = Star.Level,
                SkillLevel = Star.SkillLevel,
                StatUpLevel = Star.StatUpLevel,
                TypeLevel = Star.TypeLevel,
                CostumeId = Star.CostumeId,
                SuperStatUpLevel = Star.SuperStatUpLevel,
            };

    static bool HasReached(int goal, int before, int after) => before < goal && after >= goal;
}

// What others in the chat hear of the player's stars.
partial class Player
{
    readonly List<StarNews> pendingNews = [];
    readonly List<StarNews> savedNews = [];

    /// <summary>It goes out once all that the request changes is kept.</summary>
    public void AddNews(StarNews? news)
    {
        if (news != null)
            pendingNews.Add(news);
    }

    internal void SendNews()
    {
        if (savedNews.Count > 0)
            server.Sockets.Schedule(TimeSpan.Zero, () => server.Sockets.Chat.SendNews(guid, savedNews));
    }
}
