using System;

namespace Vantro.OrvexServer.Models;

public partial class OfficerSpec
{
    /// <summary>From then on players can meet the officer.</summary>
    public DateTime ValidFromDateTime => ValidFrom?.ToDateTime() ?? DateTime.MinValue;
}
