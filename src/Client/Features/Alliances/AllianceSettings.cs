using Vantro.Client.Core;

namespace Vantro.Orvex.Alliances;

/// <summary>Who may do what in an alliance.</summary>
[NotBuilt]
public class AllianceSettings
{
    public bool HasPermissions(long rankId, AlliancePermission permission) => false;
}
