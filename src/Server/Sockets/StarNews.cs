using Velmora.Data;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>Something that all may hear of a star.</summary>
/// <param name="Type">What she has come to; none for one who has just been cast.</param>
public sealed record StarNews(Star Star, Frontend.DisplayType Type)
{
    const int GreatGrade = 5;
    const int HighestGrade = 6;

    /// <summary>Null for what happens every day.</summary>
    public static StarNews? OfCasting(Star star) =>
        star.Grade >= GreatGrade ? new(star, Frontend.DisplayType.None) : null;

    /// <param name="row">Of the same star: it tells how many boosts there are.</param>
    public static StarNews? OfGrowth(NewCharacterBase row, Star before, Star now)
    {
        if (now.IsAwakening && !before.IsAwakening)
            return new(now, Frontend.DisplayType.Awaken);
        if (HasReached(HighestGrade, before.Grade, now.Grade))
            return new(now, Frontend.DisplayType.GradeUp);
        if (HasReached(row.SuperStatUpCount, before.SuperStatUpLevel, now.SuperStatUpLevel))
            return new(now, Frontend.DisplayType.SuperStatUp);
        return HasReached(row.StatUpCount, before.StatUpLevel, now.StatUpLevel)
            ? new(now, Frontend.DisplayType.StatUp)
            : null;
    }

    /// <summary>What somebody invented may be proud of.</summary>
    public static StarNews ByChance(World world)
    {
        var great = world
            .Tables.CharacterManager.GetReadOnlyCharacterBaseList()
            .Where(static row => row.IsUse && row.DefaultGrade >= GreatGrade)
            .ToArray();
        var row = great[Random.Shared.Next(great.Length)];
        var star = world.NewStar(row.Id);
        var type = (Frontend.DisplayType)Random.Shared.Next(Enum.GetValues<Frontend.DisplayType>().Length);
        if (type == Frontend.DisplayType.None)
            return new(star, type);
        (star.IsAwakening, star.CostumeId, star.Level) = (
            true,
            World.AwakenedLook,
            world.Tables.CharacterManager.GetMaxLevel(star.Grade)
        );
        if (type != Frontend.DisplayType.Awaken)
            star.Grade = HighestGrade;
        if (type >= Frontend.DisplayType.StatUp)
            star.StatUpLevel = row.StatUpCount;
        if (type == Frontend.DisplayType.SuperStatUp)
            star.SuperStatUpLevel = row.SuperStatUpCount;
        return new(star, type);
    }

    public PacketBody By(int guid, string name) =>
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

    static bool HasReached(int goal, int before, int now) => before < goal && now >= goal;
}

// What others in the chat hear of the player's stars.
partial class Player
{
    readonly List<StarNews> fresh = [];
    readonly List<StarNews> kept = [];

    /// <summary>It goes out once all that the request changes is kept.</summary>
    public void Tell(StarNews? news)
    {
        if (news != null)
            fresh.Add(news);
    }

    internal void SpreadNews()
    {
        if (kept.Count > 0)
            server.Sockets.Later(TimeSpan.Zero, () => server.Sockets.Chat.Spread(guid, kept));
    }
}
