/*
 * Tells six stores apart by implicit numbers, Apple 0 to Flexion 5, so reordering them changes
 * their values.
 */
namespace Halvane;

public enum Store
{
    Apple, Google, Amazon, Samsung, Huawei, Flexion
}
