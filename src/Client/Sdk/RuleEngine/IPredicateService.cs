namespace Halvane.RuleEngine;

public interface IPredicateService
{
    /// <summary>Whether a rule holds now. An empty one does; one that can't be judged doesn't.</summary>
    bool Eval(string? predicate);
}
