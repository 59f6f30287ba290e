using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A cached model whose value points at those of others, which have to be loaded with it. No model may depend on itself by any way.</summary>
public interface ICachedModelDependencies
{
    /// <summary>Lists only the models that this one names itself.</summary>
    IEnumerable<CachedModel> GetAllDependencies();

    /// <summary>Links the parsed value with theirs.</summary>
    void ResolveDependencies();
}
