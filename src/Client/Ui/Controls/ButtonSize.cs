/*
 * ButtonAnimatorInfo casts these to animator integers, so their order matters.
 */
namespace Vantro.Client.UI;

public enum ButtonSize
{
    Unknown = -1, Small, Medium, Large
}
