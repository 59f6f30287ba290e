using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

public partial class Job
{
    /// <summary>Of what it makes.</summary>
    [NotBuilt] public IdRefs IdRefs => null;
}
