namespace Vantro.Client.UI;

public interface ISpawnCondition
{
    bool Evaluate();

    /// <summary>What the last evaluation found.</summary>
    bool LastEval();
}

/// <inheritdoc/>
public interface ISpawnUiCondition : ISpawnCondition;

/// <summary>Decides whether a tab is there.</summary>
public interface ISpawnUiTabCondition : ISpawnCondition;
