/*
 * Splits a formula into tokens once, in the constructor, and runs them against a stack on each
 * call of RunExpression. Read decides what each word is; a word it can't place stays a name, which
 * Find looks up in the variables of the call. The stack belongs to the instance, so runs of one
 * instance must not overlap, be it from two threads or from a named function that runs the same
 * calculator.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>Evaluates formulas in reverse Polish notation, as the server writes them: "3 4 + 2 *".</summary>
/// <typeparam name="T">What the named functions get.</typeparam>
public class RPNCalculator<T>
{
    static readonly Dictionary<string, Func<double, double, double>> Operators = new()
    {
        ["+"] = (a, b) => a + b,
        ["-"] = (a, b) => a - b,
        ["*"] = (a, b) => a * b,
        ["/"] = (a, b) => a / b,
        ["^"] = Math.Pow,
    };

    readonly Token[] _tokens;
    readonly Stack<double> _stack = new();

    /// <param name="config">Named values, taken as they are now.</param>
    public RPNCalculator(string eqn, IDictionary<string, double> config, IDictionary<string, Func<T, float>> specOps) =>
        _tokens = eqn.Split(' ').Select(text => Read(text, config, specOps)).ToArray();

    /// <param name="variables">The values of all other names; may be null when there are none.</param>
    public double RunExpression(T args, Dictionary<string, double>? variables)
    {
        // A run that threw, or a formula with spare operands, leaves values behind, which must not
        // reach the next result.
        _stack.Clear();
        foreach (Token token in _tokens)
        {
            if (token.Operator != null)
            {
                // The right operand was pushed last and comes off first: "8 2 -" pops b = 2, then
                // a = 8, and pushes 6. With too few operands Pop throws an
                // InvalidOperationException.
                double b = _stack.Pop(), a = _stack.Pop();
                _stack.Push(token.Operator(a, b));
            }
            else if (token.Function != null)
                _stack.Push(token.Function(args));
            else
                _stack.Push(token.VariableName == null ? token.Value : Find(token.VariableName, variables));
        }
        return _stack.Pop();
    }

    static Token Read(string text, IDictionary<string, double> config, IDictionary<string, Func<T, float>> functions)
    {
        // The order of the tests settles clashes of names: a function hides a config value of the
        // same name, and both hide a variable. A lone "-" isn't a number and goes on to the
        // operators, while "-3" is one. The invariant culture keeps the point as decimal sign on
        // every device.
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
            return new Token { Value = number };
        if (Operators.TryGetValue(text, out Func<double, double, double>? binary))
            return new Token { Operator = binary };
        if (functions.TryGetValue(text, out Func<T, float>? function))
            return new Token { Function = function };
        return config.TryGetValue(text, out double value) ? new Token { Value = value } : new Token { VariableName = text };
    }

    static double Find(string name, Dictionary<string, double>? variables)
    {
        // Passing no variables at all is an error of the caller and throws, while a single missing
        // name is logged and counts as 0.
        if (variables == null)
            throw new RPNCalculatorException($"Looking for variable name {name} when no variables were passed.");
        if (variables.TryGetValue(name, out double value))
            return value;
        Debug.LogErrorFormat("Variable not defined: {0}. Defaulting to 0.", name);
        return 0;
    }

    /// <summary>An operator, a function, a variable or, without any of them, a value.</summary>
    readonly struct Token
    {
        public Func<double, double, double>? Operator { get; init; }
        public Func<T, float>? Function { get; init; }
        public string? VariableName { get; init; }
        /// <summary>
        /// Read by RunExpression only when the three others are null, so a token must set just one
        /// of the four.
        /// </summary>
        public double Value { get; init; }
    }
}

public class RPNCalculatorException : Exception
{
    public RPNCalculatorException(string message) : base(message)
    {
    }
}
