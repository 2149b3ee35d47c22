using Velmora.Data;

namespace Velmora;

/// <summary>Finds the stars that represent other players.</summary>
public static class FriendInfoExtensions
{
    /// <summary>
    /// Returns the star that represents the player, or null if there is none or the tables don't contain it.
    /// </summary>
    public static CharacterData? GetStar(this FriendInfo player, IUserCharacterMapper stars)
    {
        if (player.RepresentCharId == 0)
            return null;
        try
        {
            return stars.GetDummyGradeCharacterData(
                player.RepresentCharId,
                player.RepresentCharGrade,
                player.RepresentCharIsAwakening,
                player.RepresentCharCostumeId,
                player.RepresentCharLevel,
                player.RepresentCharSkillLevel,
                player.RepresentCharStatupLevel,
                player.RepresentCharSuperStatupLevel,
                player.RepresentCharTypeLevel
            );
        }
        catch (ArgumentException)
        {
            return null;
        }
    }
}
