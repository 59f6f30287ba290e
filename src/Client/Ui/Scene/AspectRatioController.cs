namespace Vantro.Client.Core;

/// <summary>Marks an object whose place follows the shape of the screen.</summary>
public class AspectRatioController : Behaviour;
