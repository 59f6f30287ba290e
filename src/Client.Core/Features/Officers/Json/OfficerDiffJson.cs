using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class OfficerDiffJson
{
    public List<KeyValuePair<long, int>>? Abilities { get; private set; }

    public Dictionary<long, int> AbilitiesJson
    {
        set => Abilities = value?.ToList();
    }
}
