using System;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>Players who defend a star together.</summary>
/// <param name="Hull">What is left of the place.</param>
/// <param name="Starts">The waves, or they did.</param>
/// <param name="Leader">Who can begin earlier.</param>
/// <param name="Victories">Of the leader here, at the gathering: so strong are the waves.</param>
internal sealed record Defence(long Id, int Instance, long System, DefenceState State, int Wave, int Hull, DateTime Starts, string Leader, int Victories);
