namespace Vantro.Orvex.NewFlags;

/// <summary>What most callers want of the flags: <c>NewFlagType.Missions.IsNew(mission.Id)</c>.</summary>
public static class NewFlagExtensions
{
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    extension(NewFlagType type)
    {
        /// <summary>The thing has had a flag, whether the player has looked at it since or not.</summary>
        public bool IsKnown(long id) => NewFlags.IsKnown(type, id, out _);

        /// <summary>Whether the flag still waits for the player to look.</summary>
        public bool IsNew(long id) => NewFlags.IsKnown(type, id, out var isNew) && isNew;

        /// <summary>Whether there was a flag, and the player has looked.</summary>
        public bool IsSeen(long id) => NewFlags.IsKnown(type, id, out var isNew) && !isNew;

        public void SetNew(long id) => NewFlags.SetNew(type, id, showBreadcrumb: true);
        public void SetSeen(long id) => NewFlags.ClearNew(type, id, clearBreadcrumb: true);

        /// <summary>Takes its flag away: it is new again from then on.</summary>
        public void Forget(long id) => NewFlags.ClearKnown(type, id);
    }
}
