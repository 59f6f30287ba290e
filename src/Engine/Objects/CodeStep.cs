using System.Reflection.Emit;

namespace Vantro.Engine;

/// <summary>A step of a method's code.</summary>
/// <param name="Start">Where it stands.</param>
/// <param name="Operand">The number behind it: that of a member or a text in the method's module, of a variable, or how far it jumps from its end on.</param>
/// <param name="End">Where the next one stands.</param>
public readonly record struct CodeStep(int Start, OpCode Code, int Operand, int End);
