using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>Stands for the game's own. The checks of content know that one by its full name.</summary>
internal sealed class CanvasController : Behaviour;
