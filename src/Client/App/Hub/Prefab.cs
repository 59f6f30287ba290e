namespace Vantro.Client.Core;

public class Prefab
{
    const int LOADS_PER_FRAME = 3;
    const int INSTANTIATIONS_PER_FRAME = 3;

    public InstantiationManager InstantiationManager { get; } = new(LOADS_PER_FRAME, INSTANTIATIONS_PER_FRAME);
}
