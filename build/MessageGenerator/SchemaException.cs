using System;

namespace Orvex.Build.Messages;

/// <summary>A schema that can't become code; the message begins with its file.</summary>
sealed class SchemaException(string message) : Exception(message);
