using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Puts each installation into one of two groups for each of four tests. Only reports are split by them; where nobody takes reports, nobody learns them.</summary>
public static class VornExperimentation
{
    public const string AB_TEST_KEY_1 = "ab_test", AB_TEST_KEY_2 = "ab_test_2", AB_TEST_KEY_3 = "ab_test_3", AB_TEST_KEY_4 = "ab_test_4";

    /// <summary>Drawn once, and kept for as long as the settings are.</summary>
    public static void initialiseFiftyPercentABTest(string key)
    {
        if (DeviceSettings.GetInt(key, -1) == -1) DeviceSettings.Set(key, Chance.Below(0, 2));
    }

    public static int getABTestSegment(string key)
    {
        initialiseFiftyPercentABTest(key);
        return DeviceSettings.GetInt(key);
    }

    public static void initCloudExperimentationUserProperties()
    {
        foreach (var (property, key) in new[] { ("ab_test_segment", AB_TEST_KEY_1), ("ab_test_segment_2", AB_TEST_KEY_2), ("ab_test_segment_3", AB_TEST_KEY_3), ("ab_test_segment_4", AB_TEST_KEY_4) })
            ReportService.Current.SetUserProperty(property, getABTestSegment(key).ToString(CultureInfo.InvariantCulture));
    }
}
