/*
 * Checks which paths the static Resources answer, that answers are kept, and how the filled box of
 * a drawing is measured. The folder and the count of look-ups are shared by the whole process. So
 * a test compares the count with its earlier value, and sets the folder back when it is done.
 */
using Xunit;

namespace Kestova.Engine.Tests;

public class ResourcesTest
{
    [Theory]
    [ProvokesErrors]
    [InlineData("nothing/here")]
    [InlineData("../assets/shaders/UIMuted")]
    [InlineData("shaders/../shaders/UIMuted")]
    [InlineData("C:\\x")]
    [InlineData("shaders\\UIMuted")]
    [InlineData("/etc/hostname")]
    public void A_path_outside_the_list_finds_nothing_and_is_looked_up_once(string path)
    {
        int before = Resources.LookUps;
        for (int i = 0; i < 2; i++) { Assert.Null(Resources.Sprite(path)); Assert.Null(Resources.Shader(path)); }
        // The first round costs one look-up for the sprite and one for the shader; the second must
        // be answered from the misses remembered.
        Assert.Equal(before + 2, Resources.LookUps);
        Assert.Null(Resources.Text(path));
        Assert.Null(Resources.Bytes(path));
    }

    [Fact]
    public async Task What_a_worker_has_read_is_there_when_it_is_wanted()
    {
        var read = await Resources.SpriteAsync("in_match/Pitch/wicket");
        Assert.NotNull(read);
        Assert.Same(read, Resources.Sprite("in_match/Pitch/wicket"));
    }

    [Fact]
    public void A_drawing_knows_the_box_that_it_fills()
    {
        string folder = Directory.CreateTempSubdirectory("kestova").FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "bat.svg"), """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><path d="M16 0H48V64H16Z" fill="#fff"/></svg>""");
            Resources.UseFolder(folder);
            // The path fills x from 16 to 48 of 64 and the whole height: 16 / 64 = .25 and 32 / 64
            // = .5.
            Assert.Equal(new Rect(.25f, 0, .5f, 1), Resources.Sprite("bat")!.VisibleBox);
        }
        finally
        {
            // Set back even after a failure, and before the folder goes, so that Resources do not
            // point at a deleted one.
            Resources.UseFolder(Path.Combine(AppContext.BaseDirectory, "assets"));
            Directory.Delete(folder, recursive: true);
        }
    }
}
