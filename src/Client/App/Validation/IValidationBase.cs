using System;

namespace Vantro.Client.Core;

/// <summary>A step of a chain of checks and questions that stands before a player's action.</summary>
public interface IValidationBase : IDisposable
{
    void EvaluateAndExecute();
}
