using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class QuickScanFleetResult
{
    List<OfficerData?>? _officers;

    /// <summary>An empty seat stays an empty entry.</summary>
    public List<OfficerData?> Officers => _officers ??= (BridgeOfficers ?? Array.Empty<BridgeOfficer>())
        .Select(officer => officer == null ? null : new OfficerData(officer))
        .ToList();
}
