using System;
using System.Collections.Generic;
using LRUCache;

namespace Vantro.OrvexServer.Models;

public partial class ThreatConfig
{
    /// <summary>An equation that others can ask for the answer of, as <see cref="WeaponDamagePerRound"/>.</summary>
    public const string DamagePerRound = "dpr";

    public const string WeaponDamagePerRound = "WeaponDPR";

    /// <summary>The equations by name, ready to be evaluated.</summary>
    public readonly Dictionary<string, RPNCalculator<RatingParams>> calculators = new();

    /// <summary>The parts that were asked for last.</summary>
    public readonly LRUCache<long, ComponentSpec> componentCache = new(100);

    /// <summary>What equations can ask of a fleet, a weapon or an officer.</summary>
    public IDictionary<string, Func<RatingParams, float>> specOps;

    public void Compile(IDictionary<string, Func<RatingParams, float>> operations)
    {
        specOps = operations;
        foreach (var (name, equation) in Equations)
        {
            if (name == DamagePerRound && equation.Contains(WeaponDamagePerRound))
                Debug.LogErrorFormat("The equation {0} asks for its own answer: {1}", name, equation);
            else
                calculators[name] = new RPNCalculator<RatingParams>(equation, StaticDouble, operations);
        }
    }

    /// <returns>Null when the server hasn't sent such an equation.</returns>
    public double? Evaluate(string equation, RatingParams args, Dictionary<string, double>? variables = null) =>
        calculators.TryGetValue(equation, out var calculator) ? calculator.RunExpression(args, variables) : null;
}
