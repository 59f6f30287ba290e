namespace Vantro.Client.UI;

/// <summary>True for whoever owns the currency that only desktop players can get.</summary>
public class PcCurrencyOnlyCondition : ISpawnUiTabCondition, ISpawnUiCondition
{
    const long PcCurrencyId = 1546490552;

    bool _lastEval;

    public bool Evaluate() => _lastEval = PlayerResourcesManager.Instance.GetOwnedResourceAmount(PcCurrencyId) > 0;
    public bool LastEval() => _lastEval;
}
