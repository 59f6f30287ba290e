using System;

namespace Vantro.OrvexServer.Models;

public partial class OfficerSpec
{
    /// <summary>Players can meet the officer from then on.</summary>
    public DateTime ValidFromDateTime => ValidFrom?.ToDateTime() ?? DateTime.MinValue;
}
