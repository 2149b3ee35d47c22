using Velmora.Data;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>News about a player's star, which other players see in the chat.</summary>
/// <param name="Type">What the star has achieved, or None if she has just been cast.</param>
public sealed record StarNews(Star Star, Frontend.DisplayType Type)
{
    const int MinNewsGrade = 5;
    const int MaxGrade = 6;

    /// <summary>Returns the news about a newly cast star, or null if her grade is too ordinary.</summary>
    public static StarNews? FromCasting(Star star) =>
        star.Grade >= MinNewsGrade ? new(star, Frontend.DisplayType.None) : null;

    /// <summary>
    /// Returns the news about an improved star, or null if she has neither reached a maximum nor been awakened.
    /// </summary>
    /// <param name="row">The star's base data, which define how many boosts she can get.</param>
    public static StarNews? FromImprovement(NewCharacterBase row, Star before, Star after)
    {
        if (after.IsAwaken && !before.IsAwaken)
            return new(after, Frontend.DisplayType.Awaken);
        if (HasReached(MaxGrade, before.Grade, after.Grade))
            return new(after, Frontend.DisplayType.GradeUp);
        if (HasReached(row.SuperStatUpCount, before.SuperStatUpLevel, after.SuperStatUpLevel))
            return new(after, Frontend.DisplayType.SuperStatUp);
        return HasReached(row.StatUpCount, before.StatUpLevel, after.StatUpLevel)
            ? new(after, Frontend.DisplayType.StatUp)
            : null;
    }

    /// <summary>Creates random news for an invented player.</summary>
    public static StarNews CreateRandom(GameData gameData)
    {
        var rows = gameData
            .Tables.CharacterManager.GetReadOnlyCharacterBaseList()
            .Where(static candidate => candidate.IsUse && candidate.DefaultGrade >= MinNewsGrade)
            .ToArray();
        var row = rows[Random.Shared.Next(rows.Length)];
        var star = gameData.CreateStar(row.Id);
        var type = (Frontend.DisplayType)Random.Shared.Next(Enum.GetValues<Frontend.DisplayType>().Length);
        if (type == Frontend.DisplayType.None)
            return new(star, type);

        // Each type of news is about a further step, so the star has completed the ones before.
        star.IsAwaken = true;
        star.CostumeId = GameData.AwakenedCostumeId;
        star.Level = gameData.Tables.CharacterManager.GetMaxLevel(star.Grade);
        if (type != Frontend.DisplayType.Awaken)
            star.Grade = MaxGrade;
        if (type >= Frontend.DisplayType.StatUp)
            star.StatUpLevel = row.StatUpCount;
        if (type == Frontend.DisplayType.SuperStatUp)
            star.SuperStatUpLevel = row.SuperStatUpCount;
        return new(star, type);
    }

    /// <summary>Creates the chat message for the news of a player.</summary>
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
                Awaken = Star.IsAwaken,
                Level = Star.Level,
                SkillLevel = Star.SkillLevel,
                StatUpLevel = Star.StatUpLevel,
                TypeLevel = Star.TypeLevel,
                CostumeId = Star.CostumeId,
                SuperStatUpLevel = Star.SuperStatUpLevel,
            };

    static bool HasReached(int goal, int before, int after) => before < goal && after >= goal;
}

// News about the player's stars, which other players see in the chat.
partial class Player
{
    readonly List<StarNews> pendingNews = [];
    readonly List<StarNews> savedNews = [];

    /// <summary>Adds news. They are sent after all changes of the request have been saved. Null is ignored.</summary>
    public void AddNews(StarNews? news)
    {
        if (news != null)
            pendingNews.Add(news);
    }

    /// <summary>Sends the news of all commands that were successful.</summary>
    internal void SendNews()
    {
        if (savedNews.Count > 0)
            server.Sockets.Post(() => server.Sockets.Chat.SendNews(guid, savedNews));
    }
}
