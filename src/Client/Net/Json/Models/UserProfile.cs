/*
 * Refreshes a player's profile message from the JSON record of the same player.
 */
namespace Vantro.OrvexServer.Models
{
    public partial class UserProfile
    {
        /// <returns>False for the profile of somebody else; nothing changes then.</returns>
        internal bool UpdateUserProfileFromJSON(UserProfileJSON userProfile)
        {
            // The message holds an empty text where the record may hold null, so the null is
            // evened out before comparing.
            if (UserId != (userProfile.UserId ?? ""))
            {
                Debug.LogErrorFormat("Impossible to update client model: mismatching user id on server model. It's {0}, should be {1}.",
                    userProfile.UserId, UserId);
                return false;
            }
            AllianceId = userProfile.AllianceId;
            // The unchecked cast keeps a negative number from throwing; -1 would turn into
            // 18446744073709551615. MilitaryMight and Xp are converted the same way.
            BattleRating = unchecked((ulong)userProfile.BattleRating);
            FtueStage = userProfile.FTUEStage;
            Level = userProfile.Level;
            MilitaryMight = unchecked((ulong)userProfile.MilitaryMight);
            Name = userProfile.Name ?? "";
            Xp = unchecked((ulong)userProfile.XP);
            GameworldId = userProfile.GameworldId;
            return true;
        }
    }
}
