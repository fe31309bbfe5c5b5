/*
 * Checks that a screenshot is stretched to fill the phone's screen, with clear corners around the
 * phone and the dark island on top. Single pixels are compared, and rows count upwards from the
 * bottom.
 */
namespace KEL.Tests;

public class PhoneFrameTests
{
    [Fact]
    public void A_phone_shows_its_screen_between_a_clear_ground_and_its_island()
    {
        var red = new Rgba(1, 0, 0);
        var screenshot = new Picture(2, 4);
        for (var i = 0; i < 8; i++)
            screenshot[i % 2, i / 2] = red;
        var empty = PhoneFrameRenderer.GenerateFrameOverlay(PhoneFrameRenderer.FrameConfig.Default);
        var phone = PhoneFrameRenderer.CompositeScreenInFrame(screenshot, PhoneFrameRenderer.FrameConfig.Default);
        Assert.Equal((982, 2066), (phone.Width, phone.Height));
        Assert.Equal((Rgba.Clear, Rgba.Clear), (phone[0, 0], empty[491, 1000]));
        // The screen's top edge is at row 2040, so row 1983 still shows the picture and row 1997
        // lies in the island.
        Assert.Equal(red, phone[491, 1000]);
        // 56 rows below the screen's top edge the island begins.
        Assert.Equal((red, 0.02f), (phone[491, 2040 - 57], MathF.Round(phone[491, 2040 - 56 + 13].R, 3)));
    }
}
