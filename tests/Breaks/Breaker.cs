/*
 * Rewrites a syntax tree so that many small faults lie in it at once, each asleep until its number
 * is switched on. The Visit methods first let the base class rewrite what is inside a node, then
 * build the faulty form and pass it to With, which numbers it, lists it and marks the result.
 * Numbers follow the order of the visit and run on across files through the shared list, so a
 * second pass over the same files gives the same numbers as long as the list is emptied first.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using static Microsoft.CodeAnalysis.CSharp.SyntaxFactory;

namespace Orvex.Breaks;

/// <summary>A small fault that somebody could have made.</summary>
internal sealed record Break(int Id, string File, int Line, string Kind, string Code);

/// <summary>Breaks a file wherever it can, and puts each break behind a switch: "a + b" becomes "Broken.Is(7) ? a - b : a + b".</summary>
/// <param name="breaks">Gets those of this file.</param>
/// <param name="refused">The numbers of those that the compiler doesn't take.</param>
internal sealed class Breaker(string file, List<Break> breaks, HashSet<int> refused) : CSharpSyntaxRewriter
{
    /// <summary>Marks what holds a break, with its number.</summary>
    public const string Mark = "break";

    /// <summary>
    /// Comparisons change at their boundary: "a &lt; b" and "a &lt;= b" differ just where a equals
    /// b.
    /// </summary>
    private static readonly Dictionary<SyntaxKind, SyntaxKind> s_others = new()
    {
        [SyntaxKind.AddExpression] = SyntaxKind.SubtractExpression,
        [SyntaxKind.SubtractExpression] = SyntaxKind.AddExpression,
        [SyntaxKind.MultiplyExpression] = SyntaxKind.DivideExpression,
        [SyntaxKind.DivideExpression] = SyntaxKind.MultiplyExpression,
        [SyntaxKind.LessThanExpression] = SyntaxKind.LessThanOrEqualExpression,
        [SyntaxKind.LessThanOrEqualExpression] = SyntaxKind.LessThanExpression,
        [SyntaxKind.GreaterThanExpression] = SyntaxKind.GreaterThanOrEqualExpression,
        [SyntaxKind.GreaterThanOrEqualExpression] = SyntaxKind.GreaterThanExpression,
        [SyntaxKind.EqualsExpression] = SyntaxKind.NotEqualsExpression,
        [SyntaxKind.NotEqualsExpression] = SyntaxKind.EqualsExpression,
    };

    public override SyntaxNode? VisitBinaryExpression(BinaryExpressionSyntax node)
    {
        // Parts are rewritten before the whole, so in "if (a + b > c)" the sum gets 0, the
        // comparison 1 and the condition 2. The broken form is built from the untouched node, so
        // it has no switches within it.
        var inside = (BinaryExpressionSyntax)base.VisitBinaryExpression(node)!;
        if (node.Kind() is SyntaxKind.LogicalAndExpression or SyntaxKind.LogicalOrExpression)
        {
            // In "a && b && c" the left side is itself an "&&" whose operands have had their turn,
            // so WithoutCondition passes it over, and there are three breaks, not four.
            return inside.WithLeft(WithoutCondition(node.Left, inside.Left, node.Kind())).WithRight(WithoutCondition(node.Right, inside.Right, node.Kind()));
        }

        if (!s_others.TryGetValue(node.Kind(), out var other))
        {
            return inside;
        }

        var broken = BinaryExpression(other, node.Left, node.Right);
        return Choose(node, inside, broken, $"{node.OperatorToken} to {broken.OperatorToken}");
    }

    public override SyntaxNode? VisitInvocationExpression(InvocationExpressionSyntax node)
    {
        var inside = (InvocationExpressionSyntax)base.VisitInvocationExpression(node)!;
        var other = node.Expression.ToString() switch { "Math.Min" => "Math.Max", "Math.Max" => "Math.Min", _ => null };
        return other is null ? inside : Choose(node, inside, node.WithExpression(ParseExpression(other)), $"{node.Expression} to {other}");
    }

    public override SyntaxNode? VisitIfStatement(IfStatementSyntax node)
    {
        var inside = (IfStatementSyntax)base.VisitIfStatement(node)!;
        return inside.WithCondition(With(node.Condition, inside.Condition, "never so", isBroken =>
            BinaryExpression(SyntaxKind.LogicalAndExpression, Not(isBroken), inside.Condition)));
    }

    public override SyntaxNode? VisitExpressionStatement(ExpressionStatementSyntax node) =>
        WithoutStatement(node, (ExpressionStatementSyntax)base.VisitExpressionStatement(node)!);

    public override SyntaxNode? VisitMethodDeclaration(MethodDeclarationSyntax node)
    {
        var inside = (MethodDeclarationSyntax)base.VisitMethodDeclaration(node)!;
        // An expression body has no statement to leave out, so "void F() => G();" becomes "void
        // F() { if (!Broken.Is(4)) G(); }". A throw expression can't stand as a statement and
        // stays as it is.
        return inside is { ExpressionBody: { Expression: not ThrowExpressionSyntax } body, ReturnType: PredefinedTypeSyntax { Keyword.RawKind: (int)SyntaxKind.VoidKeyword } }
            ? inside.WithExpressionBody(null).WithSemicolonToken(default).WithBody(Block(WithoutStatement(node.ExpressionBody!.Expression, ExpressionStatement(body.Expression))))
            : inside;
    }

    // The compiler wants to know these, or they are reckoned once for all tests.
    public override SyntaxNode? VisitAttributeList(AttributeListSyntax node) => node;

    /// <summary>
    /// Returning the node without a call to the base class leaves out what is below it too, such as
    /// a lambda in an initialiser.
    /// </summary>
    public override SyntaxNode? VisitFieldDeclaration(FieldDeclarationSyntax node) => node;

    public override SyntaxNode? VisitEnumMemberDeclaration(EnumMemberDeclarationSyntax node) => node;

    public override SyntaxNode? VisitParameter(ParameterSyntax node) => node;

    public override SyntaxNode? VisitCaseSwitchLabel(CaseSwitchLabelSyntax node) => node;

    public override SyntaxNode? VisitConstantPattern(ConstantPatternSyntax node) => node;

    public override SyntaxNode? VisitRelationalPattern(RelationalPatternSyntax node) => node;

    public override SyntaxNode? VisitLocalDeclarationStatement(LocalDeclarationStatementSyntax node) => node.IsConst ? node : base.VisitLocalDeclarationStatement(node);

    private static PrefixUnaryExpressionSyntax Not(ExpressionSyntax condition) => PrefixUnaryExpression(SyntaxKind.LogicalNotExpression, condition);

    private StatementSyntax WithoutStatement(SyntaxNode node, StatementSyntax inside) => With(node, inside, "left out", isBroken => IfStatement(Not(isBroken), inside));

    /// <summary>
    /// A left out operand takes the value that doesn't decide the outcome: true among "&amp;&amp;",
    /// as in "Broken.Is(2) || a", and false among "||", as in "!Broken.Is(2) &amp;&amp; a". The
    /// switch is asked first, so the operand itself isn't evaluated when broken.
    /// </summary>
    private ExpressionSyntax WithoutCondition(ExpressionSyntax node, ExpressionSyntax inside, SyntaxKind among) => node.IsKind(among)
        ? inside
        : With(node, inside, "left out", isBroken => among == SyntaxKind.LogicalAndExpression
            ? BinaryExpression(SyntaxKind.LogicalOrExpression, isBroken, inside)
            : BinaryExpression(SyntaxKind.LogicalAndExpression, Not(isBroken), inside));

    private ExpressionSyntax Choose(ExpressionSyntax node, ExpressionSyntax inside, ExpressionSyntax broken, string kind) =>
        With(node, inside, kind, isBroken => ConditionalExpression(isBroken, broken, inside));

    /// <summary>
    /// Takes the untouched node for its line and text, as the rewritten one no longer belongs to
    /// the file's tree, and returns what the visit puts in its place.
    /// </summary>
    private T With<T>(SyntaxNode node, T inside, string kind, Func<ExpressionSyntax, T> write)
        where T : SyntaxNode
    {
        // What is declared in a condition has to be there afterwards.
        if (node.DescendantNodes().Any(static below => below is SingleVariableDesignationSyntax))
        {
            return inside;
        }

        // Breaks that are refused are numbered and listed as well. Skipping them would shift the
        // later numbers, and the refused set would then point at other breaks.
        var id = breaks.Count;
        var line = node.SyntaxTree.GetLineSpan(node.Span).StartLinePosition.Line + 1;
        breaks.Add(new Break(id, file, line, kind, string.Join(' ', node.ToString().Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))));
        // The mark lets a compiler error be traced back to the break around it. A refused break
        // gets none.
        return refused.Contains(id) ? inside : write(ParseExpression($"Broken.Is({id})")).WithAdditionalAnnotations(new SyntaxAnnotation(Mark, $"{id}"));
    }
}
