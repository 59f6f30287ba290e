/*
 * Goes through the display devices that user32 lists until one is flagged as the main screen, and
 * returns its id; NumberIn then cuts a hexadecimal number out of such a text. DeviceInfo chains
 * the two for its vendor and device ids, where an empty id ends as 0.
 */
using System;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Vantro.Engine;

/// <summary>Asks Windows for the card that draws the main screen.</summary>
internal static unsafe class DisplayAdapter
{
    private const int MainScreen = 4;
    private const int IdDigits = 4;

    /// <summary>How the bus names the card, such as "PCI\VEN_10DE&amp;DEV_1C82&amp;SUBSYS_11BF1043&amp;REV_A1". Empty when unknown.</summary>
    [SupportedOSPlatform("windows")]
    public static string FindId()
    {
        // Windows requires the size to be filled in before the call.
        var device = new Device { Size = sizeof(Device) };
        for (uint i = 0; EnumDisplayDevices(null, i, &device, 0) != 0; i++)
        {
            if ((device.State & MainScreen) != 0)
            {
                return new string(device.Id);
            }
        }

        return "";
    }

    /// <returns>0 where the name has no such part.</returns>
    public static int NumberIn(string id, string part)
    {
        int start = id.IndexOf(part, StringComparison.Ordinal);
        // "VEN_10DE" with the part "VEN_" gives 0x10DE, which is 4318; fewer than four characters
        // after the part give 0.
        return start >= 0 && start + part.Length + IdDigits <= id.Length
            && int.TryParse(id.AsSpan(start + part.Length, IdDigits), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int number) ? number : 0;
    }

    [DllImport("user32", EntryPoint = "EnumDisplayDevicesW")]
    [DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern int EnumDisplayDevices(char* screen, uint index, Device* found, uint flags);

    /// <summary>
    /// Windows writes straight into this memory, so the order, types and lengths of the fields must
    /// match its own structure.
    /// </summary>
    private struct Device
    {
        public int Size;
        public fixed char Name[32];
        public fixed char Description[128];
        public int State;
        public fixed char Id[128];
        public fixed char Key[128];
    }
}
