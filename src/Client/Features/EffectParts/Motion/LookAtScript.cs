namespace Vantro.Client.Effects;

/// <summary>Turns its object to a camera that the template names.</summary>
public class LookAtScript : LookAtCamera;
