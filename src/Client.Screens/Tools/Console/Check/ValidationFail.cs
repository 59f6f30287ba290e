using System;

namespace Vantro.Client.Tools;

/// <param name="Object">Null when the fault belongs to none.</param>
public sealed record ValidationFail(EngineObject? Object, Type Type, string Message);
