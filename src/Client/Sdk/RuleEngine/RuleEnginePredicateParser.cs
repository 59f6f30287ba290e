using System.Runtime.CompilerServices;
using Antlr4.Runtime;

namespace Halvane.RuleEngine.Language;

public partial class RuleEnginePredicateParser
{
    /// <summary>Rules come from a server. One of a million brackets must not end the game.</summary>
    public override void EnterRecursionRule(ParserRuleContext localctx, int state, int ruleIndex, int precedence)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        base.EnterRecursionRule(localctx, state, ruleIndex, precedence);
    }
}
