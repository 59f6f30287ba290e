using Vantro.Client.Core.Collections;
using Vantro.Engine;

namespace Vantro.Client.Core.Systems;

/// <summary>Empties sets at the end of each frame. Nobody is told.</summary>
public class ClearSetSystem : RuntimeSystem
{
    [Stored][RuntimePropertyWrite] RuntimeSet[] _sets = [];

    public override void LateUpdate()
    {
        foreach (var set in _sets)
            set.Items.Clear();
    }
}
