using System;

namespace Vantro.Engine;

/// <summary>A node's setting as the content loader sees it.</summary>
public interface IBlackboardParameter
{
    Type ValueType { get; }

    /// <summary>Name of the variable that it stands for; empty when it holds its own value.</summary>
    string Link { get; set; }

    /// <summary>Its own value.</summary>
    object? Constant { get; set; }

    void Join(Blackboard blackboard);
}
