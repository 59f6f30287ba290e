using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A table of specs that came as a JSON list.</summary>
public class GenericSpecs<T> : GSModel
{
    public List<T>? Specs { get; set; }

    public override ModelAction Action => ModelAction.STORE;

    public override void Reset()
    {
    }
}
