/*
 * Holds the profiles of a reply in two forms under the same keys: the JSON objects as they came,
 * and UserProfile records built from them. Assigning Profiles fills both, so PBProfiles is null
 * until then.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>Players as the reply gave them, and the same as the records that the game works with.</summary>
public sealed class UserProfiles : GSModel
{
    Dictionary<string, UserProfileJSON>? profiles;

    public Dictionary<string, UserProfile>? PBProfiles { get; private set; }

    public Dictionary<string, UserProfileJSON>? ProfilesCache => profiles;

    [DisallowNull]
    public Dictionary<string, UserProfileJSON>? Profiles
    {
        get => profiles;
        set
        {
            profiles = value;
            PBProfiles = new Dictionary<string, UserProfile>(value.Count);
            foreach ((string key, UserProfileJSON profile) in value)
            {
                if (profile == null)
                    continue;
                // The id has to be set first, with the same fallback for null, because
                // UpdateUserProfileFromJSON refuses a profile whose id differs from the record's.
                var record = new UserProfile { UserId = profile.UserId ?? "" };
                record.UpdateUserProfileFromJSON(profile);
                PBProfiles.Add(key, record);
            }
        }
    }

    public override ModelAction Action => ModelAction.VOLATILE;

    public override void Reset()
    {
    }
}
