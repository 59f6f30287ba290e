using System;

namespace Vantro.Networking.Core;

/// <summary>A scan was answered with the result of another kind of target.</summary>
public class ScanningException(string message) : Exception(message);
