using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core;

public static partial class Hub
{
    /// <summary>Null before the first scene has it.</summary>
    [AllowNull] public static HUDManager HudManager { get; set; }
}
