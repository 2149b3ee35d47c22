using Velmora.Data;

namespace Velmora.Server;

/// <summary>The stars that players have, what they do with them, and what they think of them.</summary>
static class StarCommands
{
    [Command("character.getCharacterInvenList")]
    static object GetCharacterInvenList(Player player) => new { characterInvenList = player.All<Star>() };

    [Command("character.getCharacterIllustList")]
    static object GetCharacterIllustList(Player player) =>
        new
        {
            character_illust_list = player
                .All<CollectedStar>()
                .Select(static star => new { character_id = star.CharacterId }),
        };

    [Command("character.getCharacterCostumeList")]
    static object GetCharacterCostumeList(Player player) =>
        new { costumeList = player.All<Costume>().Select(static costume => costume.CostumeId) };

    /// <summary>Helpers stay behind the stage.</summary>
    [Command("character.setRepresentativeCharacter")]
    static object SetRepresentativeCharacter(Player player, int number)
    {
        bool status =
            player.Find<Star>(number) is { } star
            && player.Server.World.Tables.CharacterManager.GetCharacterBase(star.CharacterId)?.Property
                is not (null or PropertyType.Support);
        if (status && player.Account.RepresentativeStar != number)
        {
            player.Account.RepresentativeStar = number;
            player.Report(Deeds.Represent);
        }
        return new { status };
    }

    /// <summary>Locks her, or frees her. The main star needs no lock.</summary>
    [Command("character.setCharacterLocking")]
    static object SetCharacterLocking(Player player, int number)
    {
        if (number == player.Account.RepresentativeStar || player.Find<Star>(number) is not { } star)
            return new { status = false };
        star.IsLocking = !star.IsLocking;
        player.Put(star);
        if (star.IsLocking)
            player.Report(Deeds.Lock);
        return new { status = true };
    }

    /// <summary>Every star has her own look, and another one once she is awakened.</summary>
    [Command("character.setCharacterCostume")]
    static object SetCharacterCostume(Player player, int costumeId, int number)
    {
        var star = player.Find<Star>(number) ?? throw Refusal.Impossible("The player doesn't have this star.");
        bool status = costumeId switch
        {
            1 => true,
            2 => star.IsAwakening,
            _ => player.Has<Costume>(costumeId)
                && player.Server.World.Tables.CostumeManager.GetCostume(costumeId)?.CharacterId == star.CharacterId,
        };
        if (status)
        {
            star.CostumeId = costumeId;
            player.Put(star);
        }
        return new { status };
    }

    /// <summary>The share is that of the most liked star's count.</summary>
    [Command("character.getLikeCharacter")]
    static object GetLikeCharacter(Call call, Player player, int[] stars)
    {
        var likes = Fans.Likes(call.Store, call.Server.World);
        int most = Math.Max(1, likes.Values.DefaultIfEmpty().Max());
        return new
        {
            characterList = stars
                .Distinct()
                .Where(star => IsStar(call, star))
                .Select(star => new
                {
                    character_id = star,
                    like_count = likes.GetValueOrDefault(star),
                    like_percent = (int)(likes.GetValueOrDefault(star) * 100L / most),
                    like_yn = player.Has<LikedStar>(star) ? "Y" : "N",
                }),
        };
    }

    [Command("character.setLikeCharacter")]
    static object SetLikeCharacter(Player player, int star, bool likes)
    {
        bool status = player.Has<CollectedStar>(star) && player.Has<LikedStar>(star) != likes;
        if (status && likes)
            player.Put(new LikedStar { CharacterId = star });
        else if (status)
            player.Remove<LikedStar>(star);
        return new { status };
    }

    [Command("character.getCommentCharacter")]
    static object GetCommentCharacter(Call call, Player player, int star) =>
        new
        {
            commentList = Fans.Wall(call.Store, call.Server.World, star, player.Guid),
            myCommentList = player.Find<Letter>(star) is { } mine
                ? new[] { Fans.Show(mine, player.Identity.Nickname) }
                : [],
        };

    /// <summary>A new letter takes the place of the old one.</summary>
    [Command("character.setCommentCharacter")]
    static object SetCommentCharacter(Call call, Player player, int star, string text)
    {
        text = text.Trim();
        if (!IsStar(call, star))
            throw Refusal.Impossible($"There is no star {star}.");
        if (text.Length is < 1 or > Letter.Longest)
            return new { status = false };
        var main = player.Find<Star>(player.Account.RepresentativeStar);
        player.Put(
            new Letter
            {
                CharacterId = star,
                Number = Fans.NextNumber(call.Store),
                Leader = main?.CharacterId ?? 0,
                Costume = main?.CostumeId ?? 1,
                Text = text,
            }
        );
        return new { status = true };
    }

    /// <summary>Once is enough.</summary>
    [Command("character.setCommentCharacterAccusation")]
    static object SetCommentCharacterAccusation(Call call, Player player, int number)
    {
        bool status = !player.Has<ReportedLetter>(number) && Fans.IsLetter(call.Store, call.Server.World, number);
        if (status)
            player.Put(new ReportedLetter { Number = number });
        return new { status };
    }

    static bool IsStar(Call call, int id) => call.Server.World.Tables.CharacterManager.GetCharacterBase(id) != null;
}
