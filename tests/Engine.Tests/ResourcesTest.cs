using Xunit;

namespace Kestova.Engine.Tests;

public class ResourcesTest
{
    [Theory]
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
        Assert.Equal(before + 2, Resources.LookUps);
        Assert.Null(Resources.Text(path));
        Assert.Null(Resources.Bytes(path));
    }

    [Fact]
    public void File_names_that_occur_twice_stay_out_of_a_family()
    {
        string folder = Directory.CreateTempSubdirectory("kestova").FullName;
        try
        {
            foreach (var file in (string[])["icons/a/bat.svg", "icons/b/bat.svg", "icons/check.svg", "icons/a/Check.svg", "icons/edit.svg", "other/ball.svg"])
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, file))!);
                File.WriteAllText(Path.Combine(folder, file), """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><path d="M16 0H48V64H16Z" fill="#fff"/></svg>""");
            }
            Resources.UseFolder(folder);
            Assert.Equal(["edit"], Resources.NamesIn("icons"));
            Assert.Equal("edit", Resources.SpriteNamed("icons", "edit")!.name);
            Assert.Null(Resources.SpriteNamed("icons", "bat"));
            Assert.Equal(new Rect(.25f, 0, .5f, 1), Resources.Sprite("icons/a/bat")!.VisibleBox);
        }
        finally
        {
            Resources.UseFolder(Path.Combine(AppContext.BaseDirectory, "assets"));
            Directory.Delete(folder, recursive: true);
        }
    }
}
