using Velmora.Data;

namespace Velmora.Server;

/// <summary>The free draws of a casting.</summary>
public sealed class FreeDraws : FreeTurns, IThing
{
    static string IThing.Kind => "free draws";
    long IThing.Id => CastingId;

    public int CastingId { get; set; }
}

// Castings and scouts. Each takes all that it costs, or nothing.
partial class Player
{
    const int BonusPoints = 5;

    /// <summary>Whom the castings favour now.</summary>
    public PickUp PickUp => World.Castings.PickUpAt(Now, server.FirstPickUpEnd);

    public FreeDraws FreeDraws(GachaBase casting)
    {
        var draws =
            Find<FreeDraws>(casting.Id)
            ?? new()
            {
                CastingId = casting.Id,
                Left = new() { Value = casting.FreeCount },
            };
        draws.Left.Max = casting.FreeCount;
        draws.Left.At(Now, casting.FreeCycle * 3600, casting.FreeCount);
        return draws;
    }

    /// <summary>Null when there is no room, too little to pay with, or nothing free: then nothing is taken.</summary>
    public List<Reward>? Cast(GachaBase casting, int count, bool isFree) =>
        HasRoomFor(casting, count) && (isFree ? TakeFreeDraw(casting) : Pay(PriceOf(casting, count)))
            ? [.. Draw(casting, count), .. GiveBonusPoints(casting, count)]
            : null;

    /// <summary>Gets a star for pieces of her; null in the same cases.</summary>
    public Reward? Scout(int starId)
    {
        if (
            World.Tables.CharacterManager.GetCharacterBase(starId) is not { } star
            || World.Tables.GachaManager.GetGachaByCost(RewardType.RT_CHARACTER_PIECE, star.DefaultGrade)
                is not { } casting
        )
            throw Refusal.Impossible($"Nobody can scout the star {starId}.");
        var price = PriceOf(casting, 1);
        foreach (var cost in price)
            if (cost.Type == RewardType.RT_CHARACTER_PIECE)
                cost.Id = starId; // the table names her grade there
        return All<Star>().Count < Account.StarPlaces && Pay(price) ? Earn(RewardType.RT_CHARACTER, starId, 1) : null;
    }

    /// <summary>
    /// Opens a box that holds a casting. Without room for who is in it the mail stays, and the answer is null.
    /// </summary>
    public List<Reward>? OpenCasting(int mailId)
    {
        if (Find<Mail>(mailId) is not { } mail || mail.IsGone(Now))
            throw new Refusal(Refusal.NoMoreGift, "The mail is gone.");
        if (
            mail.RewardType != RewardType.RT_ITEM
            || World.Tables.ItemManager.GetItem(mail.RewardId) is not { Type: ItemType.IMT_GACHA } box
        )
            throw Refusal.Impossible("The mail holds no casting.");
        var casting = box.SubType switch
        {
            ItemSubType.IST_CHARACTER => World.Castings.Any(GachaUIType.CASTING, GachaGradeType.Super),
            ItemSubType.IST_STAFF => World.Castings.Any(GachaUIType.STAFF_SCOUT, GachaGradeType.Super),
            _ => throw Refusal.Impossible("Nobody comes out of such a box."),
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
        World.Castings.BringsStaff(casting)
            ? All<Teacher>().Count + count <= Account.StaffPlaces
            : All<Star>().Count + count <= Account.StarPlaces;

    bool TakeFreeDraw(GachaBase casting)
    {
        var draws = FreeDraws(casting);
        if (!draws.Take(Now, casting.FreeCooltime * 60))
            return false;
        Put(draws);
        return true;
    }

    /// <param name="isCounted">Whether the game hears of each that comes, so that its missions count her.</param>
    List<Reward> Draw(GachaBase casting, int count, bool isCounted = true)
    {
        var kind = World.Castings.BringsStaff(casting) ? RewardType.RT_STAFF : RewardType.RT_CHARACTER;
        var drawn = new List<Reward>();
        for (int i = 0; i < count; i++)
        {
            int who = World.Castings.Draw(casting, Now, PickUp);
            drawn.Add(isCounted ? Earn(kind, who, 1, isCast: true) : Give(kind, who, 1));
            if (kind == RewardType.RT_CHARACTER)
                Tell(StarNews.OfCasting(World.NewStar(who)));
        }
        return drawn;
    }

    /// <summary>Points for a better casting, as far as the account can hold them.</summary>
    List<Reward> GiveBonusPoints(GachaBase casting, int count)
    {
        int most = World.Tables.ConfigManager.GetConfigValue("GACHA_BONUS_MAX", 0);
        var given = new List<Reward>();
        if (casting.IsNormalBonus)
            Fill(RewardType.RT_GACHA_ASSET_NORMAL, Account.NormalGacha);
        if (casting.IsSuperBonus)
            Fill(RewardType.RT_GACHA_ASSET_SUPER, Account.SuperGacha);
        return given;

        void Fill(RewardType gauge, int filled)
        {
            if (Math.Min(count * BonusPoints, most - filled) is > 0 and var points)
                given.Add(Earn(gauge, 0, points));
        }
    }

    internal static Reward[] PriceOf(GachaBase casting, int count) =>
        [
            .. casting
                .PriceOf(count)
                .Select(static part => new Reward
                {
                    Type = part.Cost.Type,
                    Id = part.Cost.Id,
                    Value = part.Amount,
                }),
        ];
}
