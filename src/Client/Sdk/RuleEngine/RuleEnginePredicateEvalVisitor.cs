/*
 * Evaluates a parsed rule by walking its ANTLR tree, each node returning its value as an object. A
 * walk enters at Visit, goes through VisitParse into the expression, and comes back to Visit for
 * each operand, so the stack check there covers all nesting. Attribute values come from the two
 * providers and pass through Normalise, which lets them be compared with the rule's own numbers.
 * The visitor keeps no result between walks.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Runtime.CompilerServices;
using Antlr4.Runtime.Tree;
using Halvane.RuleEngine.Language;
using static Halvane.RuleEngine.Language.RuleEnginePredicateParser;

namespace Halvane.RuleEngine;

/// <summary>
/// Works out a rule. Values are numbers (always <see cref="double"/>), texts, booleans, lists of texts, whatever else a provider answers, and null for what nobody knows.
/// What doesn't fit together throws.
/// </summary>
public class RuleEnginePredicateEvalVisitor(IAtomicReference<IAttributesProvider?> userAttributesProvider, IAttributesProvider deviceAttributesProvider)
    : RuleEnginePredicateBaseVisitor<object?>
{
    /// <summary>
    /// Cut from the front before the user provider is asked, so User:level asks for level. Device
    /// identifiers are passed on whole.
    /// </summary>
    const string UserPrefix = "User:";

    public override object? Visit(IParseTree tree)
    {
        // Throws an exception that a caller can catch, where very deep nesting would otherwise
        // overflow the stack and end the process.
        RuntimeHelpers.EnsureSufficientExecutionStack();
        return base.Visit(tree);
    }

    public override object? VisitParse(ParseContext context) => Visit(context.expression());

    public override object? VisitParenExpression(ParenExpressionContext context) => Visit(context.expression());

    // What the parser has dropped while it mended the rule still stands in a context's text, so literals are read from their tokens.
    public override object? VisitDecimalExpression(DecimalExpressionContext context) => double.Parse(context.DECIMAL().Symbol.Text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Drops the first and last character, the delimiters. What stands between is returned as
    /// written, with no escapes decoded.
    /// </summary>
    public override object? VisitStringExpression(StringExpressionContext context) => context.STRING().Symbol.Text[1..^1];

    public override object? VisitBoolExpression(BoolExpressionContext context) => context.Start.Type is TRUE or TRUE_LOWER;

    /// <summary>
    /// ["a","b"] becomes a list of a and b, and [] an empty list. Items stay texts even when they
    /// look like numbers.
    /// </summary>
    public override object? VisitListExpression(ListExpressionContext context) =>
        context.GetText().Trim().Trim('[', ']').Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static item => item.Trim('"')).ToList();

    /// <summary>The game may exchange its provider at any time, and needn't have one.</summary>
    public override object? VisitUserIdentifierExpression(UserIdentifierExpressionContext context) =>
        Normalise(userAttributesProvider.Get()?.Get(context.user_identifier().GetText()[UserPrefix.Length..]));

    public override object? VisitDeviceIdentifierExpression(DeviceIdentifierExpressionContext context) => Normalise(deviceAttributesProvider.Get(context.device_identifier().GetText()));

    /// <summary>
    /// The right side is visited only when the left hasn't decided, so a right side that isn't
    /// boolean throws only then.
    /// </summary>
    public override object? VisitBinaryExpression(BinaryExpressionContext context) =>
        context.op.AND() != null ? asBoolean(context.left) && asBoolean(context.right) : asBoolean(context.left) || asBoolean(context.right);

    public override object? VisitComparatorExpression(ComparatorExpressionContext context)
    {
        // The right side must be a list or null, or the cast throws. Null on either side answers
        // false.
        if (context.op.IN() != null)
            return IsIn((List<string>?)Visit(context.right), Visit(context.left));

        var (left, right) = (Visit(context.left), Visit(context.right));
        // Compares boxed values: 3 equals 3.0 because both are doubles by now, the text "3"
        // doesn't equal the number 3, and null equals null.
        if (context.op.EQ() != null)
            return Equals(left, right);
        if (context.op.NEQ() != null)
            return !Equals(left, right);
        // Only two numbers have an order. With an unknown attribute both x > 3 and x <= 3 are
        // false, so one is not the negation of the other.
        if (left is not double x || right is not double y)
            return false;
        return context.op.Start.Type switch
        {
            GT => x > y,
            GE => x >= y,
            LT => x < y,
            LE => x <= y,
            _ => throw new ArgumentException("This doesn't compare: " + context.op.GetText())
        };
    }

    /// <summary>
    /// The value is compared as text, so the number 5.0 becomes "5" and is found in a list that
    /// holds "5".
    /// </summary>
    static bool IsIn(List<string>? items, object? value) => items != null && value != null && items.Contains(Convert.ToString(value, CultureInfo.InvariantCulture)!);

    /// <summary>
    /// Unboxing throws on null as well as on any other type, so an unknown attribute can't pass for
    /// false.
    /// </summary>
    bool asBoolean(ExpressionContext expression) => (bool)Visit(expression)!;

    /// <summary>
    /// A boxed int never equals a boxed double, so a provider's int 3 must become 3.0 before
    /// VisitComparatorExpression sees it.
    /// </summary>
    static object? Normalise(object? value) => IsNumber(value) ? Convert.ToDouble(value, CultureInfo.InvariantCulture) : value;

    static bool IsNumber(object? value) => value is int or uint or long or ulong or float or double or decimal;
}
