using Velmora.Data;

namespace Velmora.Server;

/// <summary>The free draws that the player has left in a casting.</summary>
public sealed class FreeDraws : FreeTurns, IAccountRecord
{
    static string IAccountRecord.Kind => "free draws";
    long IAccountRecord.Id => CastingId;

    public int CastingId { get; set; }
}

// Castings and scouts. If one isn't possible, the player pays nothing.
partial class Player
{
    const int BonusPointsPerDraw = 5;
    const int SecondsPerMinute = 60;

    /// <summary>The stars that castings currently feature.</summary>
    public PickUp PickUp => GameData.Castings.GetPickUp(Now, server.FirstPickUpEnd);

    /// <summary>Returns the player's free draws for a casting after adding those that have become due.</summary>
    public FreeDraws GetFreeDraws(GachaBase casting)
    {
        var draws =
            Find<FreeDraws>(casting.Id)
            ?? new()
            {
                CastingId = casting.Id,
                Left = new() { Value = casting.FreeCount },
            };
        draws.AddDueTurns(Now, TimeSpan.FromHours(casting.FreeCycle), casting.FreeCount);
        return draws;
    }

    /// <summary>
    /// Draws from a casting, and returns the results. Returns null, and takes nothing, if the player has no room, can't
    /// pay or has no free draw.
    /// </summary>
    public List<Reward>? Cast(GachaBase casting, int count, bool isFree)
    {
        if (!HasRoomFor(casting, count))
            return null;
        bool isPaid = isFree ? TakeFreeDraw(casting) : Pay(GetPrice(casting, count));
        return isPaid ? [.. Draw(casting, count), .. GiveBonusPoints(casting, count)] : null;
    }

    /// <summary>
    /// Exchanges pieces of a star for the star. Returns null, and takes nothing, if the player has no room or too few
    /// pieces.
    /// </summary>
    public Reward? Scout(int characterId)
    {
        var star = GameData.Tables.CharacterManager.GetCharacterBase(characterId);
        var casting =
            star == null
                ? null
                : GameData.Tables.GachaManager.GetGachaByCost(RewardType.RT_CHARACTER_PIECE, star.DefaultGrade);
        if (casting == null)
            throw CommandException.InvalidRequest($"The star {characterId} can't be scouted.");
        var price = GetPrice(casting, 1);
        // For pieces, the table contains the grade of the star instead of its ID.
        foreach (var cost in price)
            if (cost.Type == RewardType.RT_CHARACTER_PIECE)
                cost.Id = characterId;
        return HasRoomForStars(1) && Pay(price) ? Earn(RewardType.RT_CHARACTER, characterId, 1) : null;
    }

    /// <summary>
    /// Opens a box in a mail, and draws from the casting in it. Returns null, and keeps the mail, if the player has no
    /// room.
    /// </summary>
    public List<Reward>? OpenCasting(int mailId)
    {
        if (Find<Mail>(mailId) is not { } mail || mail.IsExpiredOrEmpty(Now))
            throw new CommandException(ErrorCodes.GiftNotFound, $"The mail {mailId} doesn't exist or has expired.");
        if (
            mail.RewardType != RewardType.RT_ITEM
            || GameData.Tables.ItemManager.GetItem(mail.RewardId) is not { Type: ItemType.IMT_GACHA } box
        )
            throw CommandException.InvalidRequest($"The mail {mailId} contains no casting.");
        var casting = box.SubType switch
        {
            ItemSubType.IST_CHARACTER => GameData.Castings.GetFirst(GachaUIType.CASTING, GachaGradeType.Super),
            ItemSubType.IST_STAFF => GameData.Castings.GetFirst(GachaUIType.STAFF_SCOUT, GachaGradeType.Super),
            _ => throw CommandException.InvalidRequest($"The item {mail.RewardId} belongs to no casting."),
        };
        if (!HasRoomFor(casting, box.Value))
            return null;
        if (--mail.RewardValue > 0)
            Put(mail);
        else
            Remove<Mail>(mailId);
        return Draw(casting, box.Value, isCounted: false);
    }

    bool HasRoomFor(GachaBase casting, int count) =>
        GameData.Castings.ContainsTeachers(casting) ? HasRoomForTeachers(count) : HasRoomForStars(count);

    bool TakeFreeDraw(GachaBase casting)
    {
        var draws = GetFreeDraws(casting);
        if (!draws.TryUse(Now, casting.FreeCooltime * SecondsPerMinute))
            return false;
        Put(draws);
        return true;
    }

    /// <summary>Draws from a casting without taking a price, and gives the player the results.</summary>
    /// <param name="isCounted">
    /// Whether missions count the results. The game counts them by itself, so it has to apply the same rule.
    /// </param>
    List<Reward> Draw(GachaBase casting, int count, bool isCounted = true)
    {
        var type = GameData.Castings.ContainsTeachers(casting) ? RewardType.RT_STAFF : RewardType.RT_CHARACTER;
        var results = new List<Reward>();
        for (int i = 0; i < count; i++)
        {
            int id = GameData.Castings.Draw(casting, Now, PickUp);
            results.Add(isCounted ? Earn(type, id, 1, isCast: true) : Give(type, id, 1));
            if (type == RewardType.RT_CHARACTER)
                AddNews(StarNews.FromCasting(GameData.CreateStar(id)));
        }
        return results;
    }

    /// <summary>Adds bonus points, which pay for a better casting, up to the limit of the account.</summary>
    List<Reward> GiveBonusPoints(GachaBase casting, int count)
    {
        int maxPoints = GameData.Tables.ConfigManager.GetConfigValue("GACHA_BONUS_MAX", 0);
        var rewards = new List<Reward>();
        if (casting.IsNormalBonus)
            AddPoints(RewardType.RT_GACHA_ASSET_NORMAL, Account.NormalGacha);
        if (casting.IsSuperBonus)
            AddPoints(RewardType.RT_GACHA_ASSET_SUPER, Account.SuperGacha);
        return rewards;

        void AddPoints(RewardType type, int balance)
        {
            int points = Math.Min(count * BonusPointsPerDraw, maxPoints - balance);
            if (points > 0)
                rewards.Add(Earn(type, 0, points));
        }
    }

    internal static Reward[] GetPrice(GachaBase casting, int count) =>
        [
            .. casting
                .GetPrice(count)
                .Select(static part => new Reward
                {
                    Type = part.Cost.Type,
                    Id = part.Cost.Id,
                    Value = part.Amount,
                }),
        ];
}
