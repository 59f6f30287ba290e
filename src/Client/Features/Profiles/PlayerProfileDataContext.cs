#nullable enable
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>The player whose page is open.</summary>
public record PlayerProfileDataContext(UserProfile TargetProfile, IUserStats TargetStats);
