using Vantro.Orvex.Navigation;

namespace Vantro.Client.Effects;

/// <summary>Follows a camera with its eyes.</summary>
public class LookAtScript : LookAtCamera;
