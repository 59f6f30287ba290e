namespace Vantro.Orvex.NewFlags;

/// <summary>Something that is marked as new until the player has looked at it.</summary>
public interface INewFlaggable
{
    long NewFlagID { get; }
}
