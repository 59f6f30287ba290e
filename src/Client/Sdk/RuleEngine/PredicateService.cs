using System;
using System.Collections.Generic;
using System.IO;
using Antlr4.Runtime;
using Halvane.RuleEngine.Language;

namespace Halvane.RuleEngine;

/// <summary>Judges the rules of messages by what is known of player and device.</summary>
public class PredicateService(IAtomicReference<IAttributesProvider?> userAttributesProvider, IAttributesProvider deviceAttributesProvider, ErrorReporterManager errorReporterManager)
    : IPredicateService
{
    const string ErrorContext = "Rule-Engine";

    readonly RuleEnginePredicateEvalVisitor _ruleEnginePredicateEvalVisitor = new(userAttributesProvider, deviceAttributesProvider);
    readonly ErrorReporterManager _errorReporterManager = errorReporterManager;

    public bool Eval(string? predicate)
    {
        if (predicate != null && string.IsNullOrWhiteSpace(predicate))
            return true;

        try
        {
            return (bool)_ruleEnginePredicateEvalVisitor.Visit(Parse(predicate!))!;
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            ZRLogger.LogError($"Error while eval predicate:{predicate} with error: {e.Message}");
            _errorReporterManager.ReportException(e, ErrorContext, new Dictionary<string, object> { ["predicate"] = predicate! });
            return false;
        }
    }

    static RuleEnginePredicateParser.ParseContext Parse(string rule)
    {
        var faults = new RuleFaults(rule);
        var lexer = new RuleEnginePredicateLexer(new AntlrInputStream(rule), TextWriter.Null, TextWriter.Null);
        lexer.RemoveErrorListeners();
        lexer.AddErrorListener(faults);
        var parser = new RuleEnginePredicateParser(new CommonTokenStream(lexer), TextWriter.Null, TextWriter.Null);
        parser.RemoveErrorListeners();
        parser.AddErrorListener(faults);
        return parser.parse();
    }

    /// <summary>A misspelt rule is mended, not refused. Whoever wrote it should hear what was dropped.</summary>
    sealed class RuleFaults(string rule) : IAntlrErrorListener<int>, IAntlrErrorListener<IToken>
    {
        public void SyntaxError(TextWriter output, IRecognizer recognizer, int offendingSymbol, int line, int charPositionInLine, string msg, RecognitionException e) =>
            Tell(charPositionInLine, msg);

        public void SyntaxError(TextWriter output, IRecognizer recognizer, IToken offendingSymbol, int line, int charPositionInLine, string msg, RecognitionException e)
        {
            // Every list of whole words is one.
            if (((Parser)recognizer).RuleContext is not RuleEnginePredicateParser.ListContext)
                Tell(charPositionInLine, msg);
        }

        void Tell(int place, string what) => ZRLogger.LogWarning($"The rule «{rule}» has a fault at {place}: {what}");
    }
}
