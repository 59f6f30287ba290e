using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

/// <summary>What the ranks of an alliance may do.</summary>
[NotBuilt]
public class AlliancePermissionListWidgetContext
{
    public AlliancePermission Permission => default;
    public List<long> Ranks => [];
}
