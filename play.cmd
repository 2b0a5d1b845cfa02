@echo off
rem Starts the game. 'play --help' lists what it understands.
cd /d "%~dp0"
call tools\setup.cmd || exit /b 1
dotnet msbuild src\Desktop\Desktop.csproj -restore -property:Configuration=Release -nologo -verbosity:quiet || exit /b 1
dotnet run -c Release --no-build --project src\Desktop\Desktop.csproj -- %*
